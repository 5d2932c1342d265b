// Everything that must hold before a change lands, in order of speed: right or wrong, never fast or slow.
import { ensureInstalled, runSteps } from "./lib/run.mjs";

await ensureInstalled();
await runSteps([
  ["Checks", "node", ["scripts/check.mjs"]],
  ["Builds", "node", ["scripts/build.mjs"]],
  ["Journeys", "node", ["scripts/e2e.mjs"]],
]);
