// Serves the app and the local services until it is stopped.
import { ensureInstalled, start } from "./lib/run.mjs";
import { copyVendorFiles } from "./lib/vendor.mjs";

await ensureInstalled();
await copyVendorFiles();
const services = start("node", ["services/index.ts"]);
const app = start("expo", ["start", "--web", ...process.argv.slice(2)]);

function stop() {
  services.kill();
  app.kill();
}
process.on("SIGINT", stop);
process.on("SIGTERM", stop);
app.on("exit", (code) => {
  services.kill();
  process.exit(code ?? 0);
});
