import { existsSync } from "node:fs";
import { delimiter, join } from "node:path";
import { run } from "./run.mjs";

const NAMES = ["chromium", "chromium-browser", "google-chrome", "google-chrome-stable"];

function find() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  for (const folder of (process.env.PATH ?? "").split(delimiter)) {
    for (const name of NAMES) {
      const path = join(folder, name);
      if (existsSync(path)) return path;
    }
  }
  return null;
}

/** Path of the Chromium for the journeys. Installs Debian's package if necessary and allowed. */
export async function browserPath() {
  const found = find();
  if (found) return found;
  if (existsSync("/usr/bin/apt-get") && process.getuid?.() === 0) {
    console.log("Installing Chromium …");
    await run("apt-get", ["update", "-qq"]);
    // Keeps dependencies from asking questions during the installation.
    const unattended = { DEBIAN_FRONTEND: "noninteractive" };
    await run("apt-get", ["install", "-y", "-qq", "chromium"], unattended);
    const installed = find();
    if (installed) return installed;
  }
  console.error("The journeys need Chromium: install it, or name it in CHROMIUM_PATH.");
  process.exit(1);
}
