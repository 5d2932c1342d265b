// Figures for the hot paths beside their goals. It fails only when something can't be measured.
import { existsSync } from "node:fs";
import { join } from "node:path";
import { browserPath } from "./lib/browser.mjs";
import { ensureInstalled, root, run, runSteps, start } from "./lib/run.mjs";
import { copyVendorFiles } from "./lib/vendor.mjs";

await ensureInstalled();
await copyVendorFiles();
const CHROMIUM_PATH = await browserPath();
if (!existsSync(join(root, "dist/web/index.html"))) {
  await runSteps([["Browser build", "node", ["scripts/build.mjs", "web"]]]);
}
const exported = ["export", "--platform", "web", "--output-dir"];
// The start is measured without developer tools, as users have it.
const released = { EXPO_PUBLIC_DEV_TAB_ENABLED: "", EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED: "" };
if ((await run("expo", [...exported, "dist/release"], released)) !== 0) process.exit(1);
for (const [folder, args, env] of [
  // A project of its own: the app's entry would bring our own code into it.
  ["dist/empty", ["../../dist/empty", "bench/emptyApp"], {}],
  ["dist/map", ["dist/map"], { APP_SCREENS: "./bench/mapApp" }],
]) {
  if (existsSync(join(root, folder, "index.html"))) continue;
  const code = await run("expo", [...exported, ...args], env);
  if (code !== 0) process.exit(code);
}
const reporting = ["--config", "bench/vitest.config.ts", "--disable-console-intercept"];
const services = start("node", ["services/index.ts"]);
const measured = await run("vitest", ["run", ...reporting, "--reporter=dot"], { CHROMIUM_PATH });
services.kill();
// Frame rates are measured without parallel tests and traces.
const alone = ["--grep", "@speed", "--workers", "1", "--trace", "off", "--reporter", "dot"];
const walked = await run("playwright", ["test", ...alone], { CHROMIUM_PATH });
process.exit(measured || walked);
