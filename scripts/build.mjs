// The browser build, the page of shared controls that the journeys try, and the Android bundle
// compiled to the phone engine's bytecode.
import { ensureInstalled, runSteps } from "./lib/run.mjs";
import { copyVendorFiles } from "./lib/vendor.mjs";

await ensureInstalled();
await copyVendorFiles();
/** `phone/` runs the bundle's text and names places in the sources. */
const READABLE = ["--no-bytecode", "--no-minify", "--source-maps"];
const RELEASE = { EXPO_PUBLIC_DEV_TAB_ENABLED: "", EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED: "" };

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
  [
    "Android bundle",
    "expo",
    ["export", "--platform", "android", ...READABLE, "--output-dir", "dist/android"],
    RELEASE,
  ],
  ["Android bytecode", "node", ["scripts/make-bytecode.mjs", "dist/android"]],
];
await runSteps(only ? steps.filter(([, , args]) => args.some((arg) => arg.includes(only))) : steps);
