// Figures for the hot paths, as ratios within one run: machines differ, ratios hold.
import { ensureInstalled, run } from "./lib/run.mjs";

await ensureInstalled();
process.exit(await run("vitest", ["run", "--config", "bench/vitest.config.ts"]));
