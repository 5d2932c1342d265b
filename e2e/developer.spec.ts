/*
 * Checks the developer tab: switches that simulate states, screenshot scenes, and the lists of
 * weather requests and location deliveries. The usual path is to open the app with planted state,
 * change something in the Dev tab and look for the effect in another tab or on a page opened from
 * there. Locators are resolved anew at each use, so a switch found once can be used again after a
 * change of tabs. Screenshot scenes are reached from the settings instead, once
 * devStoreScreenshots is set.
 */
import { expect, test } from "@playwright/test";
import { needDeveloperTools } from "./developerTools";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };

needDeveloperTools();

test("a developer switch takes effect and is stored, and one section can be shown alone", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, {});
  await page.getByRole("tab", { name: "Dev" }).click();
  const denied = page.getByRole("switch", { name: /^Force Location Denied Banner/ });
  await denied.click();
  await page.getByRole("tab", { name: "Locations" }).click();
  await expect(page.getByText(/^Location access denied/).first()).toBeVisible();

  await page.getByRole("tab", { name: "Dev" }).click();
  // Waits for the tab change: the previous tab has an "Actions" button too.
  await expect(denied).toBeChecked();
  await page.getByRole("button", { name: "Actions" }).click();
  // Choosing one section hides the others, for which the Navigation heading stands here.
  await page.getByRole("button", { name: "Simulated State" }).click();
  await expect(page.getByRole("heading", { name: "Navigation" })).toBeHidden();
  // The page is loaded afresh below and the switch has to come back from storage, so the test
  // gives the app a second to write before it leaves.
  await page.waitForTimeout(1000);
  await page.goto("/");
  // The developer tab is not remembered as the last tab.
  await expect(page.getByRole("tab", { name: "Locations" })).toHaveAttribute(
    "aria-selected",
    "true",
  );
  await page.getByRole("tab", { name: "Dev" }).click();
  await expect(denied).toBeChecked();
});

test("mock data replaces the user's pins until it is switched off", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, { pins: [plantedPin("My hut")], unitSystem: "metric" });
  await page.getByRole("tab", { name: "Dev" }).click();
  const mock = page.getByRole("switch", { name: /^Show Mock Data/ });
  await mock.click();
  await page.getByRole("tab", { name: "Locations" }).click();
  // The distance in the name comes from the mock data too; the user's planted pin must be gone at
  // the same time.
  await expect(
    page.getByRole("button", { name: /^Vernal Fall Viewpoint, .* start 3\.2 km/ }),
  ).toBeVisible();
  await expect(page.getByRole("button", { name: /^My hut/ })).toBeHidden();
  await page.getByRole("tab", { name: "Dev" }).click();
  // The second press switches the mock data off. My hut comes back by itself, so the mock pins had
  // only covered the stored ones and not overwritten them.
  await mock.click();
  await page.getByRole("tab", { name: "Locations" }).click();
  await expect(page.getByRole("button", { name: /^My hut, / })).toBeVisible();
  await expect(page.getByRole("button", { name: /^Vernal Fall/ })).toBeHidden();
});

test("the approach to a pin can be simulated, with its debug values on screen", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  // The pin lies 0.04° of latitude north of the walker, about 4.4 km. The 26 m expected below can
  // therefore only come from the simulation.
  await openWithState(page, {
    pins: [plantedPin("My hut", { latitude: 46.6 })],
    unitSystem: "metric",
    hasSeenMagnetNotice: true,
  });
  await page.getByRole("tab", { name: "Dev" }).click();
  await page.getByRole("switch", { name: /^Approach Phase Visualizer/ }).click();
  await page.getByRole("switch", { name: /^GPS Debug Overlay/ }).click();
  await page.getByRole("tab", { name: "Locations" }).click();
  await page.getByRole("button", { name: /^My hut, / }).click();
  await page.getByRole("button", { name: "Navigate" }).click();
  await expect(page.getByText("26 m · arrow · no arc")).toBeVisible();
  await expect(page.getByText("46.600000, 7.890000")).toBeVisible();
  const distance = page.getByRole("slider", { name: "Simulated distance to target" });
  // Home takes the slider to 0 m. The visualizer changes from arrow to dot, and the debug overlay
  // has to show the same distance, so both read the simulated value.
  await distance.press("Home");
  await expect(page.getByText("0 m · dot · arc ±90°")).toBeVisible();
  await expect(page.getByText("Dist: 0 m")).toBeVisible();
});

test("a screenshot scene fixes the position, the heading and the clock", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 200 });
  await openWithState(page, {
    devStoreScreenshots: true,
    lastTab: "settings",
    unitSystem: "metric",
    hasSeenMagnetNotice: true,
  });
  // Opening the scene brings up a page for Camp, a pin that this test never planted.
  await page.getByRole("button", { name: /^01 · Big arrow/ }).click();
  await expect(page.getByRole("heading", { name: "Camp" })).toBeVisible();
  // Accepts 1:30 to 1:39, so minutes that pass during the test don't break it.
  await expect(page.getByRole("img", { name: /1:3\d/ })).toBeVisible();
  await page.getByRole("button", { name: "Close" }).click();
  // Leaving the scene takes two steps: closing the navigation keeps the scene's pins, and this
  // button gives the user's own back.
  await page.getByRole("button", { name: "Back to your own pins" }).click();
  await expect(page.getByRole("button", { name: "Back to your own pins" })).toBeHidden();
});

test("a forced weather request shows up in the list of exchanges", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, {});
  await page.getByRole("tab", { name: "Dev" }).click();
  await page.getByRole("button", { name: /^Weather Exchanges/ }).click();
  const ask = page.getByRole("button", { name: "Force fetch" });
  // Presses again until a fetch is reported as done, as a first press may come to nothing.
  await expect(async () => {
    await ask.click();
    await expect(page.getByText(/^Fetched\./)).toBeVisible({ timeout: 1000 });
  }).toPass();
  // One more press adds a second exchange, so the list has to keep the earlier one beside it.
  await ask.click();
  await expect(page.getByText("ALL FIELDS PRESENT")).toHaveCount(2);
});

test("the location delivery log can be read, copied and cleared", async ({ page, context }) => {
  // No walker here, so the test grants the location itself, along with the clipboard that it reads
  // later.
  await context.grantPermissions(["geolocation", "clipboard-read", "clipboard-write"]);
  await openWithState(page, {});
  await page.getByRole("tab", { name: "Dev" }).click();
  await page.getByRole("button", { name: "Location Delivery Log, 1 entry · 1 process" }).click();
  await expect(page.getByText(/^1 entry across 1 process · /)).toBeVisible();
  await page.getByRole("button", { name: "Copy" }).click();
  // Waits for the confirmation, because the clipboard could still hold its old content right after
  // the press.
  await expect(page.getByRole("button", { name: "Copied" })).toBeVisible();
  const report = await page.evaluate(() => navigator.clipboard.readText());
  // The s flag lets the dot cross line breaks, since the heading and the entry stand on different
  // lines. Unlike the screen, the report writes "1 entries".
  expect(report).toMatch(/^location delivery log — 1 entries.* start +fg /s);
  await page.getByRole("button", { name: "Clear log" }).click();
  await expect(page.getByText(/^Nothing logged yet\./)).toBeVisible();
});

// The planted state contains no rally, so the person shown has to come from the scene alone.
test("the screenshot scene of navigating to a person needs no rally", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 200 });
  await openWithState(page, {
    devStoreScreenshots: true,
    lastTab: "settings",
    unitSystem: "metric",
    hasSeenMagnetNotice: true,
  });
  await page.getByRole("button", { name: /^06 · Navigate to a person/ }).click();
  await expect(page.getByRole("heading", { name: "Junor" })).toBeVisible();
  // Two digits: the scene's position is between 10 and 99 seconds old, however long the page took
  // to open within that range.
  await expect(page.getByText(/^updated \d\ds ago$/)).toBeVisible();
  // Exact, or any text that merely contains 91 would match as well.
  await expect(page.getByText("91", { exact: true })).toBeVisible();
});
