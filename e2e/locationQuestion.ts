import type { Page } from "@playwright/test";

/**
 * Leaves the browser's question about the location open on the pages that follow. Returns a function that
 * allows the location.
 */
export async function askForLocation(page: Page): Promise<() => Promise<void>> {
  await page.addInitScript(() => {
    const permission = Object.assign(new EventTarget(), { state: "prompt" });
    navigator.permissions.query = async () => permission as unknown as PermissionStatus;
    navigator.geolocation.getCurrentPosition = () => {};
    Object.assign(window, {
      allowLocation() {
        permission.state = "granted";
        permission.dispatchEvent(new Event("change"));
      },
    });
  });
  return () => page.evaluate("allowLocation()");
}
