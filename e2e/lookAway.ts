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

/** Hides the page, and gives the app time to store what it must. */
export async function lookAway(page: Page): Promise<void> {
  await setVisibility(page, "hidden");
  await page.waitForTimeout(1500);
}

/** Hides and shows the page, which makes the app update its position. */
export async function lookAwayAndBack(page: Page): Promise<void> {
  await lookAway(page);
  await setVisibility(page, "visible");
  await page.waitForTimeout(1500);
}
