// Runs the quick checks: format, lint, types for both platforms, and unit tests.
import { ensureInstalled, runSteps } from "./lib/run.mjs";

await ensureInstalled();
await runSteps([
  ["Format", "oxfmt", ["--check"]],
  ["Lint", "oxlint", ["--deny-warnings"]],
  // Without these types, tsc accepts any address of a screen.
  ["Types of the routes", "expo", ["customize", "tsconfig.json"]],
  ["Types (Android)", "tsc", ["-p", "tsconfig.json"]],
  ["Types (browser)", "tsc", ["-p", "tsconfig.web.json"]],
  ["Unit tests", "vitest", ["run"]],
]);
