import { expect, type Page } from "@playwright/test";

/** Opens the app for the first time and marks the place where the user stands. */
export async function markFirstPin(page: Page, name: string): Promise<void> {
  await page.goto("/");
  await page.getByRole("button", { name: "Skip" }).click();
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Mark location" }).click();
  const sheet = page.getByRole("dialog", { name: "New location" });
  await sheet.getByLabel("Location name").fill(name);
  await sheet.getByRole("button", { name: /^Save Location with/ }).click();
  await expect(sheet).toBeHidden();
}
