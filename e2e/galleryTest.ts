import type { AddressInfo } from "node:net";
import { test as base } from "@playwright/test";
import { serveFolder } from "../scripts/lib/serveFolder.mjs";

interface Fixtures {
  /** Shows one section of the page of shared controls, which the app's build does not contain. */
  openSection: (name: string) => Promise<void>;
}

export const test = base.extend<Fixtures, { galleryUrl: string }>({
  galleryUrl: [
    // oxlint-disable-next-line no-empty-pattern -- Playwright reads the pattern
    async ({}, provide) => {
      const server = await serveFolder("dist/gallery", 0);
      await provide(`http://localhost:${(server.address() as AddressInfo).port}`);
      server.close();
    },
    { scope: "worker" },
  ],
  openSection: async ({ page, galleryUrl }, provide) => {
    await provide(async (name) => {
      await page.goto(`${galleryUrl}/?section=${encodeURIComponent(name)}`);
    });
  },
});
