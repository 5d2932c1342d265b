/*
 * Reuses the journeys' settings with a phone-sized viewport and British English, and starts their
 * servers from the root, not from this config's folder.
 */
import { fileURLToPath } from "node:url";
import { defineConfig } from "@playwright/test";
import journeys from "../../playwright.config";

const root = fileURLToPath(new URL("../..", import.meta.url));

export default defineConfig({
  ...journeys,
  testDir: ".",
  outputDir: `${root}/test-results`,
  use: { ...journeys.use, viewport: { width: 360, height: 740 }, locale: "en-GB" },
  webServer: [journeys.webServer].flat().map((server) => ({ ...server!, cwd: root })),
});
