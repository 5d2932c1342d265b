import { copyFile, mkdir, readFile, rm } from "node:fs/promises";
import { fileURLToPath } from "node:url";
import { root } from "./run.mjs";

const fileOfEngine = (path) => fileURLToPath(import.meta.resolve(`maplibre-gl/${path}`));

/**
 * Copies the worker of the map engine, which the bundler doesn't include. Its name contains the version, so that
 * browsers can keep it.
 */
export async function copyVendorFiles() {
  const folder = `${root}public/vendor`;
  const { version } = JSON.parse(await readFile(fileOfEngine("package.json"), "utf8"));
  await rm(folder, { recursive: true, force: true });
  await mkdir(folder, { recursive: true });
  const worker = fileOfEngine("dist/maplibre-gl-worker.mjs");
  await copyFile(worker, `${folder}/maplibre-gl-worker-${version}.js`);
}
