import { copyFile, mkdir } from "node:fs/promises";
import { fileURLToPath } from "node:url";
import { root } from "./run.mjs";

/** Copies the worker of the map engine, which the bundler doesn't include. */
export async function copyVendorFiles() {
  const folder = `${root}public/vendor`;
  const worker = import.meta.resolve("maplibre-gl/dist/maplibre-gl-worker.mjs");
  await mkdir(folder, { recursive: true });
  await copyFile(fileURLToPath(worker), `${folder}/maplibre-gl-worker.js`);
}
