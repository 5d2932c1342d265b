// The browser build, the page of shared controls that the journeys try, and the Android bundle
// compiled to the phone engine's bytecode.
import { ensureInstalled, runSteps } from "./lib/run.mjs";
import { copyVendorFiles } from "./lib/vendor.mjs";

await ensureInstalled();
await copyVendorFiles();
const only = process.argv[2];
const steps = [
  ["Browser build", "expo", ["export", "--platform", "web", "--output-dir", "dist/web"]],
  ["Use without a network", "node", ["scripts/make-offline.mjs", "web"]],
  [
    "Shared controls",
    "expo",
    ["export", "--platform", "web", "--output-dir", "dist/gallery"],
    { APP_SCREENS: "./e2e/gallery" },
  ],
  ["Android bundle", "expo", ["export", "--platform", "android", "--output-dir", "dist/android"]],
];
await runSteps(only ? steps.filter(([, , args]) => args.some((arg) => arg.includes(only))) : steps);
