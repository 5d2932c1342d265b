// Serves the app and the local services until it is stopped.
import { ensureInstalled, runWithServices } from "./lib/run.mjs";
import { copyVendorFiles } from "./lib/vendor.mjs";

await ensureInstalled();
await copyVendorFiles();
await runWithServices("expo", ["start", "--web", ...process.argv.slice(2)]);
