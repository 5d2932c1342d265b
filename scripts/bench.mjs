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
await runSteps([
  [
    // As users have it.
    "The app without developer tools",
    "expo",
    [...exported, "dist/release"],
    { EXPO_PUBLIC_DEV_TAB_ENABLED: "", EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED: "" },
  ],
  // A project of its own: the app's entry would bring our own code into it.
  ["An empty app", "expo", [...exported, "../../dist/empty", "bench/emptyApp"]],
  ["The map alone", "expo", [...exported, "dist/map"], { APP_SCREENS: "./bench/mapApp" }],
]);
const reporting = ["--config", "bench/vitest.config.ts", "--disable-console-intercept"];
const services = start("node", ["services/index.ts"]);
const measured = await run("vitest", ["run", ...reporting, "--reporter=dot"], { CHROMIUM_PATH });
services.kill();
// Frame rates are measured without parallel tests and traces.
const alone = ["--grep", "@speed", "--workers", "1", "--trace", "off", "--reporter", "dot"];
const walked = await run("playwright", ["test", ...alone], { CHROMIUM_PATH });
process.exit(measured || walked);
