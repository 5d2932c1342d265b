// Format, lint, types for both platforms, unit tests: everything that takes seconds.
import { ensureInstalled, runSteps } from "./lib/run.mjs";

await ensureInstalled();
await runSteps([
  ["Format", "oxfmt", ["--check"]],
  ["Lint", "oxlint", ["--deny-warnings"]],
  ["Types (Android)", "tsc", ["-p", "tsconfig.json"]],
  ["Types (browser)", "tsc", ["-p", "tsconfig.web.json"]],
  ["Unit tests", "vitest", ["run"]],
]);
