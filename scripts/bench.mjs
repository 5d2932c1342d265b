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
// What the app is measured against: other screens on the same stack.
for (const [name, screens] of [
  ["empty", "./bench/emptyApp"],
  ["map", "./bench/mapApp"],
]) {
  if (existsSync(join(root, "dist", name, "index.html"))) continue;
  const exported = ["export", "--platform", "web", "--output-dir", `dist/${name}`];
  const code = await run("expo", exported, { APP_SCREENS: screens });
  if (code !== 0) process.exit(code);
}
const reporting = ["--config", "bench/vitest.config.ts", "--disable-console-intercept"];
const services = start("node", ["services/index.ts"]);
const measured = await run("vitest", ["run", ...reporting, "--reporter=dot"], { CHROMIUM_PATH });
services.kill();
// Frames are counted with nothing beside them, and unfilmed.
const alone = ["--grep", "@speed", "--workers", "1", "--trace", "off", "--reporter", "dot"];
const walked = await run("playwright", ["test", ...alone], { CHROMIUM_PATH });
process.exit(measured || walked);
