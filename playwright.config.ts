import { defineConfig } from "@playwright/test";

/** Other ports let several checkouts be tried side by side; the build names its services itself. */
const PORT = Number(process.env.APP_PORT ?? 4173);
const SERVICES_PORT = Number(process.env.SERVICES_PORT ?? 8090);

export default defineConfig({
  testDir: "e2e",
  outputDir: "test-results",
  // Long enough for a busy machine: a journey fails for what is wrong, not for what is slow.
  timeout: 300_000,
  expect: { timeout: 30_000 },
  retries: process.env.CI ? 1 : 0,
  workers: 3,
  fullyParallel: true,
  reporter: [["list"]],
  use: {
    baseURL: `http://localhost:${PORT}`,
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: "en-GB",
    launchOptions: {
      executablePath: process.env.CHROMIUM_PATH ?? "/usr/bin/chromium",
      args: [
        "--enable-features=GenericSensorExtraClasses",
        "--use-angle=swiftshader",
        "--enable-unsafe-swiftshader",
        "--ignore-gpu-blocklist",
      ],
    },
    // What it fetches goes past the answers that a journey gives.
    serviceWorkers: "block",
    trace: "retain-on-failure",
  },
  webServer: [
    {
      command: `node scripts/serve.mjs dist/web ${PORT}`,
      port: PORT,
      reuseExistingServer: !process.env.CI,
    },
    {
      command: "node services/index.ts",
      port: SERVICES_PORT,
      reuseExistingServer: !process.env.CI,
    },
  ],
});
