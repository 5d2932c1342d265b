import type { Page } from "@playwright/test";

/** Simulates a hidden or visible page: test pages are never hidden. */
export async function setVisibility(page: Page, state: "hidden" | "visible"): Promise<void> {
  await page.evaluate((visibilityState) => {
    Object.defineProperty(document, "visibilityState", {
      configurable: true,
      value: visibilityState,
    });
    document.dispatchEvent(new Event("visibilitychange"));
  }, state);
}

/** Hides and shows the page, which makes the app update its position. */
export async function lookAwayAndBack(page: Page): Promise<void> {
  for (const state of ["hidden", "visible"] as const) {
    await setVisibility(page, state);
    await page.waitForTimeout(1500);
  }
}
