// Journeys in a real browser against the build.
import { browserPath } from "./lib/browser.mjs";
import { ensureInstalled, run } from "./lib/run.mjs";

await ensureInstalled();
const env = { CHROMIUM_PATH: await browserPath() };
const chosen = ["--pass-with-no-tests", ...process.argv.slice(2)];
const journeys = await run("playwright", ["test", "--grep-invert", "@speed", ...chosen], env);
// Frames are counted with nothing beside them, unfilmed, and again after a failure: whatever else the
// machine does only ever costs some.
const alone = ["--workers", "1", "--retries", "3", "--trace", "off"];
const speed = await run("playwright", ["test", "--grep", "@speed", ...alone, ...chosen], env);
process.exit(journeys || speed);
