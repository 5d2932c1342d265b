// Figures for the hot paths beside their goals. It fails only when something can't be measured.
import { existsSync } from "node:fs";
import { join } from "node:path";
import { browserPath } from "./lib/browser.mjs";
import { ensureInstalled, root, run, runSteps } from "./lib/run.mjs";

await ensureInstalled();
const CHROMIUM_PATH = await browserPath();
if (!existsSync(join(root, "dist/web/index.html"))) {
  await runSteps([["Browser build", "node", ["scripts/build.mjs", "web"]]]);
}
const exportEmpty = ["export", "--platform", "web", "--output-dir", "dist/empty"];
if (!existsSync(join(root, "dist/empty/index.html"))) {
  const code = await run("expo", exportEmpty, { APP_SCREENS: "./bench/emptyApp" });
  if (code !== 0) process.exit(code);
}
const reporting = ["--config", "bench/vitest.config.ts", "--disable-console-intercept"];
const measured = await run("vitest", ["run", ...reporting, "--reporter=dot"], { CHROMIUM_PATH });
// Frames are counted with nothing beside them, and unfilmed.
const alone = ["--grep", "@speed", "--workers", "1", "--trace", "off", "--reporter", "dot"];
const walked = await run("playwright", ["test", ...alone], { CHROMIUM_PATH });
process.exit(measured || walked);
