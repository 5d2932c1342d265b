import { expect, test } from "@playwright/test";
import { openWithState, plantedPin } from "./plantState";

test("a setting is found by a word for it; a double press opens its screen once", async ({
  page,
}) => {
  const trashed = { ...plantedPin("Tent"), deletedAt: Date.now() };
  await openWithState(page, { trashedPins: [trashed] });
  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("button", { name: "Filter settings" }).click();
  await page.getByRole("textbox", { name: "Filter settings" }).fill("recycle");
  await expect(page.getByRole("switch", { name: /^Night Mode/ })).toBeHidden();
  // Quicker than any screen can come up.
  await page.getByRole("button", { name: "Trash, 1 pin" }).evaluate((row: HTMLElement) => {
    row.click();
    row.click();
  });
  await expect(page.getByRole("heading", { name: "Trash" })).toBeVisible();
  await page.getByRole("button", { name: "Back" }).click();
  await expect(page.getByRole("heading", { name: "Settings" })).toBeVisible();
});
