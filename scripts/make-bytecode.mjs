// Compiles the Android bundle for the phone's engine, which refuses syntax that it doesn't know.
import { globSync } from "node:fs";
import { join } from "node:path";
import { root, run } from "./lib/run.mjs";

if (process.platform === "linux" && process.arch !== "x64") {
  console.log("  Left out: for Linux, the compiler exists only for Intel processors.");
  process.exit();
}

const SYSTEMS = { darwin: "osx-bin", linux: "linux64-bin", win32: "win64-bin" };

// Paths are relative to the project's folder, whose own path may contain spaces: on Windows, the shell
// would split it there.
const folder = process.argv[2];
const [bundle] = globSync("_expo/static/js/android/index-*.js", { cwd: join(root, folder) });
const compiler = join("node_modules/hermes-compiler/hermesc", SYSTEMS[process.platform]);
const output = ["-emit-binary", "-out", join(folder, "index.hbc")];
// Optimizing would take four times as long and find nothing more.
process.exit(await run(join(compiler, "hermesc"), ["-O0", "-w", ...output, join(folder, bundle)]));
