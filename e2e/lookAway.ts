import type { Page } from "@playwright/test";

/** The page is put away, or comes back: it never turns hidden here by itself. */
export async function setVisibility(page: Page, state: "hidden" | "visible"): Promise<void> {
  await page.evaluate((visibilityState) => {
    Object.defineProperty(document, "visibilityState", {
      configurable: true,
      value: visibilityState,
    });
    document.dispatchEvent(new Event("visibilitychange"));
  }, state);
}

/** The app asks for a position, and clears up, when somebody comes back to it. */
export async function lookAwayAndBack(page: Page): Promise<void> {
  for (const state of ["hidden", "visible"] as const) {
    await setVisibility(page, state);
    await page.waitForTimeout(1500);
  }
}
