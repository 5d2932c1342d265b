import { expect, test } from "@playwright/test";
import { needDeveloperTools } from "./developerTools";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };

needDeveloperTools();

test("a switch of the developer tab takes effect, is kept, and one section can be looked at", async ({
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
  // The tab that is left has such a button too.
  await expect(denied).toBeChecked();
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Simulated State" }).click();
  await expect(page.getByRole("heading", { name: "Navigation" })).toBeHidden();
  await page.waitForTimeout(1000);
  await page.goto("/");
  // It is nobody's last tab.
  await expect(page.getByRole("tab", { name: "Locations" })).toHaveAttribute(
    "aria-selected",
    "true",
  );
  await page.getByRole("tab", { name: "Dev" }).click();
  await expect(denied).toBeChecked();
});

test("demo pins stand in for the user's own, of which nothing is lost", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, { pins: [plantedPin("My hut")], unitSystem: "metric" });
  await page.getByRole("tab", { name: "Dev" }).click();
  const mock = page.getByRole("switch", { name: /^Show Mock Data/ });
  await mock.click();
  await page.getByRole("tab", { name: "Locations" }).click();
  await expect(page.getByRole("button", { name: /^Vernal Fall Viewpoint, 3\.2 km/ })).toBeVisible();
  await expect(page.getByRole("button", { name: /^My hut/ })).toBeHidden();
  await page.getByRole("tab", { name: "Dev" }).click();
  await mock.click();
  await page.getByRole("tab", { name: "Locations" }).click();
  await expect(page.getByRole("button", { name: /^My hut, / })).toBeVisible();
  await expect(page.getByRole("button", { name: /^Vernal Fall/ })).toBeHidden();
});

test("the end of a way is tried out at a desk, with the figures behind it in sight", async ({
  page,
}) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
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
  await distance.press("Home");
  await expect(page.getByText("0 m · dot · no arc")).toBeVisible();
  await expect(page.getByText("Dist: 0 m")).toBeVisible();
});

test("a staged scene holds the position, the heading and the clock", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 200 });
  await openWithState(page, {
    devStoreScreenshots: true,
    lastTab: "settings",
    unitSystem: "metric",
    hasSeenMagnetNotice: true,
  });
  await page.getByRole("button", { name: /^01 · Big arrow/ }).click();
  await expect(page.getByRole("heading", { name: "Camp" })).toBeVisible();
  await expect(page.getByRole("img", { name: /1:3\d/ })).toBeVisible();
  await page.getByRole("button", { name: "Close" }).click();
  await page.getByRole("button", { name: "Back to your own pins" }).click();
  await expect(page.getByRole("button", { name: "Back to your own pins" })).toBeHidden();
});

test("developers make the weather service answer anew, and see what it said", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, {});
  await page.getByRole("tab", { name: "Dev" }).click();
  await page.getByRole("button", { name: /^Weather Exchanges/ }).click();
  const ask = page.getByRole("button", { name: "Force fetch" });
  await expect(async () => {
    await ask.click();
    await expect(page.getByText(/^Fetched\./)).toBeVisible({ timeout: 1000 });
  }).toPass();
  await ask.click();
  await expect(page.getByText("ALL FIELDS PRESENT")).toHaveCount(2);
});

test("the diary of background deliveries can be read, copied and emptied", async ({
  page,
  context,
}) => {
  await context.grantPermissions(["geolocation", "clipboard-read", "clipboard-write"]);
  await openWithState(page, {});
  await page.getByRole("tab", { name: "Dev" }).click();
  await page.getByRole("button", { name: "Location Delivery Log, 1 entry · 1 process" }).click();
  await expect(page.getByText(/^1 entry across 1 process · /)).toBeVisible();
  await page.getByRole("button", { name: "Copy" }).click();
  await expect(page.getByRole("button", { name: "Copied" })).toBeVisible();
  const report = await page.evaluate(() => navigator.clipboard.readText());
  expect(report).toMatch(/^location delivery log — 1 entries.* start +fg /s);
  await page.getByRole("button", { name: "Clear log" }).click();
  await expect(page.getByText(/^Nothing logged yet\./)).toBeVisible();
});

test("the staged way to a friend needs no rally", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 200 });
  await openWithState(page, {
    devStoreScreenshots: true,
    lastTab: "settings",
    unitSystem: "metric",
    hasSeenMagnetNotice: true,
  });
  await page.getByRole("button", { name: /^06 · Navigate to a person/ }).click();
  await expect(page.getByRole("heading", { name: "Junor" })).toBeVisible();
  await expect(page.getByText("updated 17s ago")).toBeVisible();
  await expect(page.getByText("91", { exact: true })).toBeVisible();
});
