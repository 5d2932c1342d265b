import { expect, type Page, test } from "@playwright/test";
import type { LatLng } from "@/geo/types";
import { needDeveloperTools } from "./developerTools";
import { openWithState } from "./plantState";
import { Walker } from "./walker";

needDeveloperTools();

const VIENNA = { latitude: 48.2085, longitude: 16.3721 };
const ZURICH = { latitude: 47.3769, longitude: 8.5417 };
/** The second sample node never answers a search there. */
const SILENT_PLACE = { latitude: -0.5, longitude: 0.5 };

async function openFinder(page: Page, at: LatLng): Promise<void> {
  await Walker.start(page, { at });
  await openWithState(page, {
    unitSystem: "metric",
    devGeocaching: true,
    hasSeenMagnetNotice: true,
    hasSeenPinMarkersCoach: true,
  });
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Find geocache" }).click();
}

const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name });
const find = (page: Page) => page.getByRole("button", { name: "Find Geocaches" }).last().click();
const rows = (page: Page) => button(page, /, difficulty /);

async function openMap(page: Page): Promise<void> {
  await page.getByRole("button", { name: "Map", exact: true }).click();
  await page.locator("canvas").waitFor();
  await page.waitForTimeout(1000);
}

/** Some 6 km to the east. */
async function pan(page: Page): Promise<void> {
  await page.mouse.move(300, 420);
  await page.mouse.down();
  await page.mouse.move(60, 420, { steps: 10 });
  await page.mouse.up();
}

test("a cache is found by type, read, saved as a pin and navigated to", async ({ page }) => {
  await openFinder(page, VIENNA);
  await button(page, "Mystery").click();
  await find(page);
  await expect(rows(page).first()).toHaveAccessibleName(/, Mystery, .* kilometers$/);
  expect(await rows(page).count()).toBe(await button(page, /, Mystery, /).count());
  const name = (await rows(page).first().getAttribute("aria-label"))!.split(",")[0]!;

  await rows(page).first().click();
  const sheet = page.getByRole("dialog", { name });
  await expect(sheet.getByText("These are the posted coordinates")).toBeVisible();
  await expect(sheet.getByText('Park at the "lower" gate.')).toBeVisible();
  await expect(sheet.getByText("Not a word of this")).toBeHidden();
  await button(page, "Save as pin").click();
  await expect(button(page, "Saved")).toBeVisible();

  await button(page, "Navigate").click();
  await expect(page).toHaveURL(/\/navigate\?pinId=/);
  await expect(page.getByText(name).last()).toBeVisible();
  await page.goBack();
  await expect(rows(page).first()).toBeVisible();
  await button(page, "Back").click();
  await button(page, /Results?$/).click();
  await expect(rows(page).first()).toBeVisible();
  await button(page, "Back").click();
  await button(page, "Back").click();
  await expect(button(page, new RegExp(`^New, ${name}|^${name}`))).toHaveCount(1);
});

test("each of many caches stands on the map with the glyph of its kind", async ({ page }) => {
  await openFinder(page, ZURICH);
  await find(page);
  await rows(page).first().waitFor();
  await button(page, "Back").click();
  const results = button(page, /^\d+ Results$/);
  const count = Number.parseInt((await results.textContent())!);
  expect(count).toBeGreaterThan(60);
  await results.click();
  await openMap(page);
  // All caches, and the user.
  await expect(page.locator(".maplibregl-marker")).toHaveCount(count + 1);
});

test("without the location permission, the finder of geocaches is disabled", async ({ page }) => {
  await openWithState(page, { devGeocaching: true });
  await button(page, "Actions").click();
  await expect(button(page, "Find geocache")).toBeDisabled();
  await page.waitForTimeout(1000);
  await page.goto("/find-geocache");
  await expect(page.getByText(/^Location access denied\. /).last()).toBeVisible();
});

test('"Search here" searches around the centre of the map', async ({ page }) => {
  await openFinder(page, VIENNA);
  await find(page);
  const nearest = (await rows(page).first().getAttribute("aria-label"))!.split(",")[0]!;
  await rows(page).first().click();
  await button(page, "Show on Map").click();
  await expect(page.getByRole("button", { name: nearest, exact: true })).toHaveAttribute(
    "aria-pressed",
    "true",
  );
  await expect(button(page, "Search here")).toBeHidden();

  await button(page, "List").click();
  await openMap(page);
  await pan(page);
  const search = page.waitForRequest(/search_and_retrieve/);
  await button(page, "Search here").click();
  const params = new URL((await search).url()).searchParams.get("search_params")!;
  const { center } = JSON.parse(params) as { center: string };
  expect(Number(center.split("|")[1])).toBeGreaterThan(VIENNA.longitude + 0.05);
  await expect(button(page, "Search here")).toBeHidden();
});

test("the caches of one node are shown while another doesn't answer, which is reported later", async ({
  page,
}) => {
  await openFinder(page, SILENT_PLACE);
  await find(page);
  await expect(rows(page).first()).toBeVisible();
  await openMap(page);
  await pan(page);
  await expect(page.getByText(/Some sources didn't respond \(Sample two\)/)).toBeVisible({
    timeout: 20_000,
  });
  // Late results don't move the map.
  await expect(button(page, "Search here")).toBeEnabled();
  await button(page, "List").click();
  await expect(button(page, "Load more")).toBeEnabled();
});

test("a link to an unknown cache shows a message", async ({ page }) => {
  await openWithState(page, {});
  await page.goto("/geocache-detail?uid=opencaching:de:OC1");
  await expect(page.getByText("That cache couldn't be found.")).toBeVisible();
  await button(page, "Back").click();
  await expect(page).toHaveURL(/\/(home)?$/);
});
