import { existsSync } from "node:fs";
import { run } from "./run.mjs";

const PACKAGED = "/usr/bin/chromium";

/** Path of the Chromium for the journeys. Installs one if necessary. */
export async function browserPath() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  if (existsSync(PACKAGED)) return PACKAGED;
  if (existsSync("/usr/bin/apt-get") && process.getuid?.() === 0) {
    console.log("Installing Chromium …");
    await run("apt-get", ["update", "-qq"]);
    // Keeps dependencies from asking questions during the installation.
    const unattended = { DEBIAN_FRONTEND: "noninteractive" };
    await run("apt-get", ["install", "-y", "-qq", "chromium"], unattended);
    if (existsSync(PACKAGED)) return PACKAGED;
  }
  return playwrightBrowser();
}

/** Path of the browser that Playwright downloads. */
async function playwrightBrowser() {
  // Imported only here: scripts load this file before they install the packages.
  const { chromium } = await import("@playwright/test");
  const path = chromium.executablePath();
  if (!existsSync(path)) await run("playwright", ["install", "--no-shell", "chromium"]);
  if (!existsSync(path)) {
    console.error("The journeys need Chromium: install it, or name it in CHROMIUM_PATH.");
    process.exit(1);
  }
  // The browser doesn't start if the system lacks libraries that it needs.
  if (process.platform === "linux" && (await run(path, ["--version"])) !== 0) {
    await run("playwright", ["install-deps", "chromium"]);
  }
  return path;
}
