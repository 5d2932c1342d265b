/*
 * Turns each entry of a table into a test that plants a staged scene in the app's state, opens an
 * address and saves what the page shows under the entry's name. The tests assert nothing about the
 * picture.
 */
import { test } from "@playwright/test";
import { openWithState } from "../../e2e/plantState";
import { Walker } from "../../e2e/walker";

/** Waits until the map and its labels are drawn, also on a slow machine. */
const SETTLED_MS = 15_000;

for (const [name, scene, address] of [
  ["way-back", "shot-01-big-arrow", "/navigate?pinId=screenshot-pin-camp"],
  ["trail", "shot-07-trail-map", "/navigate?pinId=screenshot-pin-forest-trail"],
  ["compass", "shot-02-compass-dial", "/compass"],
  ["pins", "shot-03-pin-list", "/home"],
  ["weather", "shot-05-weather-sheet", "/compass"],
] as const) {
  test(name, async ({ page }) => {
    await Walker.start(page, { at: { latitude: 37.743, longitude: -119.572 } });
    // Both unit systems are set explicitly, so that the pictures don't depend on a default.
    await openWithState(page, {
      activeScreenshotFixtureId: scene,
      unitSystem: "metric",
      elevationUnitSystem: "metric",
      hasSeenMagnetNotice: true,
      hasSeenPinMarkersCoach: true,
      hasSeenArcCoach: true,
      hasSeenGameMode: true,
    });
    await page.goto(address);
    await page.waitForTimeout(SETTLED_MS);
    // The path is relative to the folder in which Playwright was started.
    await page.screenshot({ path: `assets/pictures/${name}.png` });
  });
}
