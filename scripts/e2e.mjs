// Journeys in a real browser against the build.
import { browserPath } from "./lib/browser.mjs";
import { ensureInstalled, run } from "./lib/run.mjs";

await ensureInstalled();
const env = { CHROMIUM_PATH: await browserPath() };
const chosen = ["--pass-with-no-tests", ...process.argv.slice(2)];
process.exit(await run("playwright", ["test", "--grep-invert", "@speed", ...chosen], env));
