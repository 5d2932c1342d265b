import { expect, type Page } from "@playwright/test";

/** Marks the place where the user stands, from the home tab. */
export async function markPin(page: Page, name: string): Promise<void> {
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Mark location" }).click();
  const sheet = page.getByRole("dialog", { name: "New location" });
  await sheet.getByLabel("Location name").fill(name);
  await sheet.getByRole("button", { name: /^Save Location with/ }).click();
  await expect(sheet).toBeHidden();
}

/** Opens the app for the first time and marks the place where the user stands. */
export async function markFirstPin(page: Page, name: string): Promise<void> {
  await page.goto("/");
  await page.getByRole("button", { name: "Skip" }).click();
  await markPin(page, name);
}

/** Closes the notice about magnets, which appears with the first navigation. */
export async function readMagnetNotice(page: Page): Promise<void> {
  const notice = page.getByRole("dialog", { name: "A quick note on accuracy" });
  await notice.getByRole("button", { name: "Got it" }).click({ timeout: 15_000 });
  await expect(notice).toBeHidden();
}
