// Compiles the Android bundle for the phone's engine, which refuses syntax that it doesn't know.
import { globSync } from "node:fs";
import { join } from "node:path";
import { root, run } from "./lib/run.mjs";

const SYSTEMS = { darwin: "osx-bin", linux: "linux64-bin", win32: "win64-bin" };

// Relative to the root: on Windows, the shell would split an absolute path at its spaces.
const folder = process.argv[2];
const [bundle] = globSync("_expo/static/js/android/index-*.js", { cwd: join(root, folder) });
const compiler = join("node_modules/hermes-compiler/hermesc", SYSTEMS[process.platform]);
const output = ["-emit-binary", "-out", join(folder, "index.hbc")];
// Optimizing would take four times as long and find nothing more.
process.exit(await run(join(compiler, "hermesc"), ["-O0", "-w", ...output, join(folder, bundle)]));
