/*
 * Checks the weather as a user meets it: the sheet with its charts and timeline, the choice of
 * cards in the settings, and the gale warning on the map. All tests but the one for a refused
 * location first start a `Walker`, whose permissions and sensors must be in place before
 * `openWithState` opens the app. Checks that something is hidden also pass while nothing is drawn
 * yet, so each comes after a check for something visible.
 */
import { expect, type Locator, type Page, test } from "@playwright/test";
import { swipe } from "./finger";
import { lookAwayAndBack } from "./lookAway";
import { openWithState } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 48.2085, longitude: 16.3721 };
/** Where the local services warn of a gale. */
const ALPS = { latitude: 46.56, longitude: 7.89 };

/** From the floating button of the home tab. */
async function openFromHome(page: Page) {
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Weather for your location" }).click();
  return page.getByRole("dialog", { name: "Weather" });
}

test("the weather sheet opens from the map, and its charts show the same hours", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, { showWeather: true, temperatureUnit: "celsius" });
  await page.getByRole("tab", { name: "Map" }).click();
  // The name must end with a temperature, as in "Weather for your location, Cloudy, −3°", so the
  // click waits for one. The minus is the typographic sign, not a hyphen.
  await page.getByRole("button", { name: /^Weather for your location, .+, −?\d+°$/ }).click();

  const sheet = page.getByRole("dialog", { name: "Weather" });
  await expect(sheet.getByRole("img", { name: /Hourly forecast follows$/ })).toBeVisible();
  await expect(sheet.getByRole("img", { name: /^\d+:00 [A-Z][a-z ]+ −?\d+°/ })).toBeVisible();
  await expect(sheet.getByRole("img", { name: /^Wind & Gusts/ })).toBeVisible();
  await expect(sheet.getByRole("img", { name: /^Barometer/ })).toBeVisible();
  await expect(sheet.getByRole("heading", { name: "Timeline · Now" })).toBeVisible();
  const slider = sheet.getByRole("slider", { name: "Timeline" });
  await slider.focus();
  // One press is one hour, so nine of them lead to the heading with (+9h).
  for (let hour = 0; hour < 9; hour++) await slider.press("ArrowRight");
  const heading = sheet.getByRole("heading", { name: /^Timeline · .+ \(\+9h\)$/ });
  await expect(heading).toBeVisible();

  /** Scroll offsets of the charts that are not at their start. */
  const offsets = () =>
    sheet.evaluate((node) =>
      [...node.querySelectorAll("*")].map(({ scrollLeft }) => scrollLeft).filter((x) => x > 0),
    );
  // Exactly three charts must have scrolled: one still at its start is filtered out and leaves the
  // list too short.
  await expect.poll(offsets).toEqual([expect.any(Number), expect.any(Number), expect.any(Number)]);
  const middleOf = async (target: Locator) => {
    const { x, width } = (await target.boundingBox())!;
    return x + width / 2;
  };
  // Takes what stands between the dot and the bracket: "Timeline · 14:00 (+9h)" would give
  // "14:00".
  const [, hour] = /· (.+) \(/.exec((await heading.textContent())!)!;
  const label = sheet.getByText(hour!, { exact: true }).first();
  // The sheet must hold a single svg, since `boundingBox` throws when its locator matches several.
  const arrow = sheet.locator("svg");
  await expect
    .poll(async () => Math.abs((await middleOf(arrow)) - (await middleOf(label))))
    .toBeLessThan(2);

  // Without any scrolled chart this is 0, and the check below can't pass, since the offsets it
  // compares are all above 0.
  const [before = 0] = await offsets();
  await swipe(sheet.getByRole("img", { name: /^Barometer/ }), 120);
  await expect
    .poll(async () => {
      const after = await offsets();
      // The length is checked too, since `every` holds for an empty list. If the charts stood at
      // 400, then 280, 280 and 281 would pass, but 280, 280 and 283 would not: they must move
      // together.
      return after.length === 3 && after.every((x) => x < before && Math.abs(x - after[0]!) < 2);
    })
    .toBe(true);
});

test("choosing the card of the other slot swaps the two", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, { showWeather: true });
  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("button", { name: /^Weather Modules/ }).click();
  // Relies on the cards a new state starts with: Wind & Gusts in slot 2, and Barometer in slot 3,
  // where the swap puts Wind & Gusts.
  await page.getByRole("button", { name: "Slot 2 card, Wind & Gusts" }).click();
  await page.getByRole("radio", { name: "Barometer" }).click();
  await expect(page.getByRole("button", { name: "Slot 2 card, Barometer" })).toBeVisible();
  await expect(page.getByRole("button", { name: "Slot 3 card, Wind & Gusts" })).toBeVisible();
});

test("a gale warning on the map collapses into a pill and opens again", async ({ page }) => {
  await Walker.start(page, { at: ALPS, headingDeg: 0 });
  await openWithState(page, { showWeather: true });
  const tab = (name: string) => page.getByRole("tab", { name });
  const banner = page.getByRole("alert", { name: /^Weather alert: Gale warning .+ · until / });
  const pill = page.getByRole("button", { name: /^Weather alert: Gale warning .+ Double tap/ });
  await tab("Map").click();
  await expect(banner).toBeVisible();
  // The banner collapses by itself.
  await expect(pill).toBeVisible();
  await expect(banner).toBeHidden();
  await tab("Locations").click();
  await tab("Map").click();
  await expect(pill).toBeVisible();
  await expect(banner).toBeHidden();
  await pill.click();
  await expect(banner).toBeVisible();

  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Mark on map" }).click();
  await expect(banner.or(pill)).toBeHidden();
});

test("the weather sheet names the place and says that the weather is a sample", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, {});
  const sheet = await openFromHome(page);
  await expect(sheet.getByText("Vienna, Austria")).toBeVisible();
  await expect(sheet.getByText("Made-up weather, for trying the app")).toBeVisible();
});

test("an open weather sheet tells the weather's age when the app is seen again", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE });
  await openWithState(page, {});
  const sheet = await openFromHome(page);
  await expect(sheet.getByRole("img", { name: /Hourly forecast follows$/ })).toBeVisible();
  // Blocked only after the forecast is visible, so that there is weather to grow old, and before
  // the clock jumps, so that no new weather can hide its age.
  await page.route(/\/weather\?/, (route) => route.abort());
  await page.clock.setFixedTime(Date.now() + 3 * 3_600_000);
  await lookAwayAndBack(page);
  await expect(sheet.getByText("Updated 3h ago")).toBeVisible();
  // Safari refuses requests right after a return, and doesn't report when they work.
  await page.unroute(/\/weather\?/);
  await lookAwayAndBack(page);
  await expect(sheet.getByText("Updated 3h ago")).toBeHidden();
});

test("the weather sheet tells that the location was refused", async ({ page }) => {
  // Granting some permissions refuses the others, here the location. A `Walker` would grant it, so
  // none is started.
  await page.context().grantPermissions(["clipboard-read"]);
  await openWithState(page, {});
  const sheet = await openFromHome(page);
  await expect(sheet.getByText("Location access denied")).toBeVisible();
});

test("a card that fails to render leaves an empty box, and the others stay", async ({ page }) => {
  // Only the barometer formats such numbers (inHg) with two decimals.
  await page.addInitScript(() => {
    // Kept from before the replacement, which would otherwise call itself without end.
    const { toFixed } = Number.prototype;
    Number.prototype.toFixed = function (this: number, digits) {
      // Normal air pressure is about 29.92 inHg, well inside this range. The state below must be
      // imperial for the barometer to use that unit.
      if (digits === 2 && this > 25 && this < 33) throw new Error("No barometer today");
      return toFixed.call(this, digits);
    };
  });
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, { unitSystem: "imperial" });
  const sheet = await openFromHome(page);
  await expect(sheet.getByRole("img", { name: /^Wind & Gusts/ })).toBeVisible();
  await expect(sheet.getByRole("slider", { name: "Timeline" })).toBeVisible();
  await expect(sheet.getByRole("img", { name: /^Barometer/ })).toBeHidden();
});
