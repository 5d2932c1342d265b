import { defineConfig } from "@playwright/test";

/**
 * With other ports, several checkouts can be tested at once. The address of the services is part of the
 * build: `EXPO_PUBLIC_LOCAL_SERVICES_URL`.
 */
const PORT = Number(process.env.APP_PORT ?? 4173);
const SERVICES_PORT = Number(process.env.SERVICES_PORT ?? 8090);

export default defineConfig({
  testDir: "e2e",
  outputDir: "test-results",
  // Long enough for a busy machine: a journey fails for what is wrong, not for what is slow.
  timeout: 300_000,
  expect: { timeout: 30_000 },
  // Without a GPU, Chromium sometimes freezes for good just after a page draws its first map.
  retries: 1,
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
        "--enable-unsafe-swiftshader",
        "--ignore-gpu-blocklist",
      ],
    },
    // Requests of the app's service worker would bypass the responses that a journey sets up.
    serviceWorkers: "block",
    trace: "on-first-retry",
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
