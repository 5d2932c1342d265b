// Takes the screenshots of the README from the staged scenes.
import { browserPath } from "./lib/browser.mjs";
import { ensureInstalled, run, runSteps } from "./lib/run.mjs";
import { copyVendorFiles } from "./lib/vendor.mjs";

await ensureInstalled();
await copyVendorFiles();
/**
 * Expo writes such variables into the bundle, so this one must be set for the build; setting it
 * for the test run would be too late.
 */
const tools = { EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED: "1" };
const exported = ["export", "--platform", "web", "--output-dir", "dist/web"];
await runSteps([["Browser build", "expo", exported, tools]]);
const config = ["--config", "scripts/pictures/playwright.config.ts"];
// Passes on the result of the run as the exit code.
process.exit(await run("playwright", ["test", ...config], { CHROMIUM_PATH: await browserPath() }));
