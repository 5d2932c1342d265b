// Figures for the hot paths, as ratios within one run: machines differ, ratios hold.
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
process.exit(await run("vitest", ["run", "--config", "bench/vitest.config.ts"], { CHROMIUM_PATH }));
