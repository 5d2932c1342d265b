// Builds the app and runs it on a phone, with the local services, until it is stopped.
import { execFileSync, spawn } from "node:child_process";
import { existsSync } from "node:fs";
import { homedir } from "node:os";
import { join } from "node:path";
import { ensureInstalled, runWithServices } from "./lib/run.mjs";

/** Where the app looks for the services, and where they are. */
const SERVICES_PORT = "8090";
const FORWARDING = ["reverse", `tcp:${SERVICES_PORT}`, `tcp:${SERVICES_PORT}`];

const sdk = [
  process.env.ANDROID_HOME,
  process.env.ANDROID_SDK_ROOT,
  join(homedir(), "Library/Android/sdk"),
  join(homedir(), "Android/Sdk"),
  join(homedir(), "AppData/Local/Android/Sdk"),
].find((folder) => folder && existsSync(folder));
const adb = sdk ? join(sdk, "platform-tools", "adb") : "adb";

/** Makes the services' port on this computer one of the phone's own. */
function forwardServices() {
  const lines = execFileSync(adb, ["devices"], { encoding: "utf8" }).split(/\r?\n/);
  const phones = lines.flatMap((line) => /^(\S+)\tdevice$/.exec(line)?.[1] ?? []);
  for (const phone of phones) execFileSync(adb, ["-s", phone, ...FORWARDING]);
  if (phones.length > 0) return;
  console.log("No phone is connected. Connect one and allow USB debugging on it.");
  const waiting = spawn(adb, ["wait-for-device", ...FORWARDING], { stdio: "ignore" });
  process.on("exit", () => waiting.kill());
}

await ensureInstalled();
try {
  forwardServices();
} catch (error) {
  console.warn(`The app won't reach the local services: ${error.message}`);
}
await runWithServices("expo", ["run:android", ...process.argv.slice(2)], { SERVICES_PORT });
