// Writes the script that keeps a browser build's files for use without a network.
import { createHash } from "node:crypto";
import { readdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { root } from "./lib/run.mjs";

const folder = join(root, "dist", process.argv[2] ?? "web");
const OWN = "service-worker.js";
const NOT_ASKED_FOR = [OWN, "metadata.json", "index.html"];
/** Pictures of the router that the app never shows; several hosts leave out this folder. */
const LIBRARY_PICTURES = "/assets/node_modules/";

const entries = await readdir(folder, { recursive: true, withFileTypes: true });
const files = entries
  .filter((entry) => entry.isFile() && !NOT_ASKED_FOR.includes(entry.name))
  .map((entry) => join(entry.parentPath, entry.name).slice(folder.length).replaceAll("\\", "/"))
  .filter((file) => !file.startsWith(LIBRARY_PICTURES))
  .sort();

const contents = createHash("sha256");
for (const file of ["/index.html", ...files]) contents.update(await readFile(join(folder, file)));

const template = await readFile(join(root, "src/platform/offline/serviceWorker.js"), "utf8");
const script = template
  .replace('["/"]', JSON.stringify(["/", ...files], null, 2))
  .replace('"development"', JSON.stringify(contents.digest("hex").slice(0, 16)));
await writeFile(join(folder, OWN), script);
