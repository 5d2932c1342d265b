import { expect, type Page, test } from "@playwright/test";
import { openWithState } from "./plantState";
import { Walker } from "./walker";

const ZURICH = { latitude: 47.3717, longitude: 8.5423 };

async function openSearch(page: Page) {
  await Walker.start(page, { at: ZURICH });
  await openWithState(page, { unitSystem: "metric", hasSeenPinMarkersCoach: true });
  await page.getByRole("tab", { name: "Map page" }).click();
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Search for places" }).click();
  return page.getByRole("textbox", { name: "Search for a place" });
}

const row = (page: Page, name: string) => page.getByRole("button", { name, exact: false }).first();

test("a place is found by a part of its name and saved as a pin", async ({ page }) => {
  const field = await openSearch(page);
  await expect(field).toBeFocused();
  await field.pressSequentially("bahnhofstr");
  await row(page, "Bahnhofstrasse, 0").click();
  await expect(page.getByRole("heading", { name: "Bahnhofstrasse" })).toBeVisible();
  // Whatever closes over the place later must not open the keyboard.
  await expect(field).not.toBeFocused();

  await page.keyboard.press("Escape");
  await row(page, "Bahnhofstrasse, 0").click();
  await page.getByRole("button", { name: "Save as pin" }).click();
  const sheet = page.getByRole("dialog", { name: "New location" });
  await expect(sheet.getByRole("textbox").first()).toHaveValue("Bahnhofstrasse");
  await sheet.getByRole("button", { name: "Save" }).click();
  await page.getByRole("tab", { name: "Locations page" }).click();
  await expect(page.getByRole("button", { name: /^New, Bahnhofstrasse/ })).toBeVisible();
});

test("a search says what went wrong, and the next one works", async ({ page }) => {
  const field = await openSearch(page);
  for (const [text, answer] of [
    ["fail", "Something went wrong."],
    ["busy", "Too many searches."],
    ["refuse", "Search is temporarily unavailable."],
    ["xqqz", "No matches"],
  ] as const) {
    await field.fill(text);
    await field.press("Enter");
    await expect(page.getByText(answer)).toBeVisible();
  }
  await page.route("**/v1/search*", (route) => route.abort("internetdisconnected"));
  await field.fill("linden");
  await field.press("Enter");
  await expect(page.getByText("No internet.")).toBeVisible();
  await page.unroute("**/v1/search*");
  await field.press("Enter");
  await expect(row(page, "Linden")).toBeVisible();
  await expect(page.getByText("No internet.")).toBeHidden();
});

test("the way leads to a place that is no pin, and from an opened address back to the tabs", async ({
  page,
}) => {
  const field = await openSearch(page);
  await field.fill("bahnhofweg");
  await row(page, "Bahnhofweg, 0").click();
  await page.getByRole("button", { name: "Navigate" }).click();
  await expect(page.getByText("Bahnhofweg").last()).toBeVisible();
  await expect(page).toHaveURL(/navigate/);
  await page.goto("/search");
  await page.getByRole("button", { name: "Back" }).click();
  await expect(page.getByRole("tab", { name: "Map page" })).toBeVisible();
});
