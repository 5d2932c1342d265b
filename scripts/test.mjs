// Everything that must hold before a change lands, in order of speed: right or wrong, never fast or slow.
import { ensureInstalled, runSteps } from "./lib/run.mjs";

/** The journeys try them too; a release is built without. */
const DEVELOPER_TOOLS = {
  EXPO_PUBLIC_DEV_TAB_ENABLED: "1",
  EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED: "1",
};

await ensureInstalled();
await runSteps([
  ["Checks", "node", ["scripts/check.mjs"]],
  ["Builds", "node", ["scripts/build.mjs"], DEVELOPER_TOOLS],
  ["Journeys", "node", ["scripts/e2e.mjs"]],
]);
