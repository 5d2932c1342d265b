// Writes the script that keeps a browser build's files for use without a network.
import { createHash } from "node:crypto";
import { readdir, readFile, writeFile } from "node:fs/promises";
import { join } from "node:path";
import { root } from "./lib/run.mjs";

const folder = join(root, "dist", process.argv[2] ?? "web");
/** Files of the app. Hosts don't serve all that a publisher adds in `public/`, such as "_redirects". */
const APP_FILES = /^\/(_expo\/|assets\/|vendor\/|favicon\.ico$)/;
/** Pictures of the router that the app never shows; several hosts leave out this folder. */
const LIBRARY_PICTURES = "/assets/node_modules/";

const entries = await readdir(folder, { recursive: true, withFileTypes: true });
const files = entries
  .filter((entry) => entry.isFile())
  .map((entry) => join(entry.parentPath, entry.name).slice(folder.length).replaceAll("\\", "/"))
  .filter((file) => APP_FILES.test(file) && !file.startsWith(LIBRARY_PICTURES))
  .sort();

const contents = createHash("sha256");
for (const file of ["/index.html", ...files]) contents.update(await readFile(join(folder, file)));

const template = await readFile(join(root, "src/platform/offline/serviceWorker.js"), "utf8");
const script = template
  .replace('["/"]', JSON.stringify(["/", ...files], null, 2))
  .replace('"development"', JSON.stringify(contents.digest("hex").slice(0, 16)));
await writeFile(join(folder, "service-worker.js"), script);
