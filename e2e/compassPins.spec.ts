/*
 * Checks how pins appear on the compass: as cards when pointed at, in a tray when near, and
 * filtered by group and range. The pins are placed by bearing and distance from the camp where the
 * walker stands, so an expected direction can be read straight from the planted data. The local
 * openCompass starts the walker, plants the state and goes to the compass page; tests then turn
 * the returned walker or use the page's controls. The last two tests cover the trim, the
 * coordinates and the loss of the signal.
 */
import { expect, type Page, test } from "@playwright/test";
import { destinationPoint } from "@/geo/geodesy";
import type { StateFields } from "@/store/fields";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const CAMP = { latitude: 46.5601, longitude: 7.8912 };
const at = (bearingDeg: number, distanceM: number) =>
  destinationPoint(CAMP.latitude, CAMP.longitude, bearingDeg, distanceM);

/**
 * A field in the given state replaces the default as a whole: a test that passes pins gets only
 * those, not the four planted here. The group's id has to equal Hut's groupId, or its switch would
 * have no pin to hide.
 */
async function openCompass(
  page: Page,
  state: Partial<StateFields> = {},
  headingDeg = 40,
): Promise<Walker> {
  const walker = await Walker.start(page, { at: CAMP, headingDeg });
  const walks = { id: "walks", name: "Walks", color: "blue", createdAt: 1, collapsed: false };
  await openWithState(page, {
    unitSystem: "metric",
    hasSeenPinMarkersCoach: true,
    groups: [walks],
    pins: [
      plantedPin("Hut", { ...at(90, 400), groupId: "walks" }),
      plantedPin("Lake", at(93, 900)),
      plantedPin("Peak", at(200, 6000)),
      plantedPin("Well", at(10, 25)),
    ],
    ...state,
  });
  await page.goto("/compass");
  return walker;
}

test("pointing at a pin shows its card, and those of other pins in the same direction", async ({
  page,
}) => {
  // Gives Barn at 91° and 1000 m, Mill at 92° and 1100 m, Pass at 93° and 1200 m. With Hut and
  // Lake that makes five pins within 3°.
  const beside = ["Barn", "Mill", "Pass"].map((name, index) =>
    plantedPin(name, at(91 + index, 1000 + 100 * index)),
  );
  const pins = [
    plantedPin("Hut", at(90, 400)),
    plantedPin("Lake", at(93, 900)),
    ...beside,
    plantedPin("Peak", at(200, 6000)),
  ];
  const walker = await openCompass(page, { pins }, 91);
  const card = (name: string) => page.getByRole("heading", { name });
  const title = card("Pellmora, compass page");
  await expect(card("Hut")).toBeVisible();
  for (const name of ["Lake", "Barn", "Mill", "Pass"]) await expect(card(name)).toBeVisible();
  await expect(title).toBeHidden();
  // 140° is 47° past Pass and Lake and 60° short of Peak, so no pin is pointed at and the title
  // returns. Peak still shows as a marker on the dial.
  await walker.turnTo(140);
  await expect(title).toBeVisible();
  await expect(card("Hut")).toBeHidden();
  await expect(page.getByRole("img", { name: "Peak, 6.0 km, 200 degrees south" })).toBeVisible();
  await walker.turnTo(199);
  await expect(card("Peak")).toBeVisible();
});

test("near pins stand in a tray; a group and a range choose which pins show", async ({ page }) => {
  await openCompass(page);
  // The comma ends the name, so a pin is matched by its whole name and not by a longer one that
  // begins alike.
  const pin = (name: string) => page.getByRole("img", { name: new RegExp(`^${name}, `) });
  const tray = page.getByRole("group", { name: "Nearby" });
  await expect(tray.getByRole("img", { name: "Well, 25 m" })).toBeVisible();
  await page.getByRole("button", { name: "Pin groups on the dial" }).click();
  await page.getByRole("switch", { name: "Walks, 1 pin" }).click();
  await expect(pin("Hut")).toBeHidden();
  // Home moves the slider to its lowest range. With Walks switched off, Lake, Peak and Well
  // remain; Peak at 6 km falls out, which leaves 2 of 3.
  await page.getByRole("slider", { name: "Pin range" }).press("Home");
  await expect(page.getByText("In range: 2/3")).toBeVisible();
  // Closes the panel, so that the dial behind it can be checked.
  await page.keyboard.press("Escape");
  await expect(pin("Lake")).toBeVisible();
  await expect(pin("Peak")).toBeHidden();
});

test("the alignment trim is shown and can be changed; coordinates can be copied", async ({
  page,
  context,
}) => {
  await context.grantPermissions(["clipboard-read", "clipboard-write"]);
  await openCompass(page, { headingTrim: -4 });
  // The name has a typographic minus sign; a plain hyphen wouldn't match.
  await page.getByRole("button", { name: "Adjust alignment trim, −4°" }).click();
  await expect(page.getByText("Turns your heading 4° counter-clockwise")).toBeVisible();
  await page.getByRole("button", { name: "Reset to 0°" }).click();
  // At 0° there is no trim to point out, so the button leaves the dial.
  await page.keyboard.press("Escape");
  await expect(page.getByRole("button", { name: /^Adjust alignment trim/ })).toBeHidden();

  await page.getByRole("button", { name: /^GPS coordinates, 46.56010, 7.89120/ }).click();
  await page.getByRole("button", { name: "Copy coordinates" }).click();
  // 0.5601° is 33.606 minutes, and 0.606 minutes is 36 seconds. 0.8912° likewise gives 53 minutes
  // and 28 seconds.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(`46°33'36"N, 7°53'28"E`);
});

test("without a signal the compass tells how far off its coordinates and bearings may be", async ({
  page,
}) => {
  // Installed before the app loads, so that its timers and its idea of the time both follow the
  // fast-forwarding below.
  await page.clock.install();
  const walker = await openCompass(page);
  const coordinates = page.getByRole("button", { name: /^GPS coordinates, 46.56010, 7.89120/ });
  await expect(coordinates).toContainText("DD");
  await walker.loseSignal();
  // Two steps, since the last position may still be delivered in the first one.
  for (const silentMs of [20_000, 60_000]) await page.clock.fastForward(silentMs);
  await expect(coordinates).toContainText(/±\d/);
  // The phone points at 91°, but the text begins with 90°, the bearing of Hut, now with its
  // possible error beside it.
  await walker.turnTo(91);
  await expect(page.getByText(/^90° {2}±\d\d°$/)).toBeVisible();
});
