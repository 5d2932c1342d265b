// Runs all checks that a change must pass, the quickest first. Performance figures are not among
// them.
import { ensureInstalled, runSteps } from "./lib/run.mjs";

/**
 * The journeys also test the developer tools, which releases lack. A publisher's `.env` file would make
 * them ask real services.
 */
const BUILD_FOR_TESTS = {
  EXPO_NO_DOTENV: "1",
  EXPO_PUBLIC_DEV_TAB_ENABLED: "1",
  EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED: "1",
};

await ensureInstalled();
await runSteps([
  ["Checks", "node", ["scripts/check.mjs"]],
  ["Builds", "node", ["scripts/build.mjs"], BUILD_FOR_TESTS],
  ["Android app", "node", ["phone/run.ts"]],
  ["Journeys", "node", ["scripts/e2e.mjs"]],
]);
