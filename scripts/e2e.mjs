// Journeys in a real browser against the build.
import { browserPath } from "./lib/browser.mjs";
import { ensureInstalled, run } from "./lib/run.mjs";

await ensureInstalled();
const code = await run("playwright", ["test", ...process.argv.slice(2)], {
  CHROMIUM_PATH: await browserPath(),
});
process.exit(code);
