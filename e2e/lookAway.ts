import type { Page } from "@playwright/test";

/** The app asks for a position, and clears up, when somebody comes back to it. */
export async function lookAwayAndBack(page: Page): Promise<void> {
  for (const state of ["hidden", "visible"]) {
    await page.evaluate((visibilityState) => {
      Object.defineProperty(document, "visibilityState", {
        configurable: true,
        value: visibilityState,
      });
      document.dispatchEvent(new Event("visibilitychange"));
    }, state);
    await page.waitForTimeout(1500);
  }
}
