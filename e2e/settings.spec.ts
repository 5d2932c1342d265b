/*
 * Checks the settings tab and the screens behind it: the filter, the choice of a single section,
 * switches that depend on each other, the news after an update, the app icon and the permissions.
 * Each test plants the stored state it needs and then works through names and labels, which often
 * contain the current value, so that finding a button also proves its setting. Tests that reload
 * the page first wait until the state has been stored.
 */
import { expect, test } from "@playwright/test";
import { openWithState, plantedPin } from "./plantState";

test("a setting is found by a word for it; a double press opens its screen once", async ({
  page,
}) => {
  const trashed = { ...plantedPin("Tent"), deletedAt: Date.now() };
  await openWithState(page, { trashedPins: [trashed] });
  await page.getByRole("tab", { name: "Settings" }).click();
  // The second press must not undo the first, as the field is filled in the next step.
  await page.getByRole("button", { name: "Filter settings" }).dblclick();
  await page.getByRole("textbox", { name: "Filter settings" }).fill("recycle");
  await expect(page.getByRole("switch", { name: /^Night Mode/ })).toBeHidden();
  // Two presses before the screen has opened.
  await page.getByRole("button", { name: "Trash, 1 pin" }).evaluate((row: HTMLElement) => {
    row.click();
    row.click();
  });
  await expect(page.getByRole("heading", { name: "Trash" })).toBeVisible();
  // One step back reaches the settings only if the two presses opened a single screen. With two of
  // them, the heading would still be that of the trash.
  await page.getByRole("button", { name: "Back" }).click();
  await expect(page.getByRole("heading", { name: "Settings" })).toBeVisible();

  // Results on other screens open that screen.
  await page.getByRole("textbox", { name: "Filter settings" }).fill("Precise dist");
  await page.getByRole("button", { name: /^Units, / }).click();
  await page.getByRole("switch", { name: /^Precise distances/ }).click();
  // A press switches to the next unit, from Auto to Imperial, and the button's name changes with
  // it.
  await page.getByRole("button", { name: "Distance, Auto (ft, mi)" }).click();
  await expect(page.getByRole("button", { name: "Distance, Imperial (ft, mi)" })).toBeVisible();
});

test("one section is shown alone, and all of them again", async ({ page }) => {
  await openWithState(page, {});
  await page.getByRole("tab", { name: "Settings" }).click();
  // Waits for the tab change, since both tabs have a button with this name.
  await expect(page.getByRole("heading", { name: "Settings" })).toBeVisible();
  // The name has to match exactly, since a section's name can also be a part of another button's
  // name.
  const choose = async (section: string) => {
    await page.getByRole("button", { name: "Actions" }).click();
    await page.getByRole("button", { name: section, exact: true }).click();
  };
  await choose("Navigation");
  await expect(page.getByRole("heading", { name: "Navigation" })).toBeVisible();
  await expect(page.getByRole("heading", { name: "General" })).toBeHidden();
  await page.getByRole("button", { name: "Filter settings" }).click();
  // While Navigation is shown alone, the filter looks only there, so a word that belongs to none
  // of its settings finds nothing.
  await page.getByRole("textbox", { name: "Filter settings" }).fill("privacy");
  await expect(page.getByText("No matches")).toBeVisible();
  await page.getByRole("button", { name: "Filter settings" }).click();
  await choose("All settings");
  await expect(page.getByRole("heading", { name: "General" })).toBeVisible();
});

test("switching on a part of the heading strip switches on the strip", async ({ page }) => {
  await openWithState(page, { showCompass: false });
  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("button", { name: "Heading Strip, Off" }).click();
  const strip = page.getByRole("switch", { name: /^Heading strip/ });
  const pin = page.getByRole("switch", { name: /^Pin marker/ });
  await pin.click();
  await expect(strip).toBeChecked();
  await strip.click();
  // Switching off the strip also shows its parts as off, but their choice is kept: the marker is
  // on again as soon as the strip is.
  await expect(pin).not.toBeChecked();
  await strip.click();
  await expect(pin).toBeChecked();
  await page.getByRole("button", { name: "Back" }).click();
  await expect(page.getByRole("button", { name: "Heading Strip, On · Pin marker" })).toBeVisible();
});

test("what is new is shown after an update until it is read", async ({ page }) => {
  await openWithState(page, { hasSeenWhatsNew110: false });
  const news = page.getByRole("heading", { name: "What's new in 1.10" });
  await expect(news).toBeVisible();
  await page.goBack();
  await expect(news).toBeHidden();
  // Going back hides the news without marking it as read. The press on Continue below needs it to
  // appear again, and only that press settles it.
  await page.reload();
  await page.getByRole("button", { name: "Continue" }).click();
  await expect(news).toBeHidden();
  // Longer than the debounce of the storage.
  await page.waitForTimeout(1500);
  await page.reload();
  await expect(page.getByRole("tab", { name: "Settings" })).toBeVisible();
  // A check for something hidden passes at once, even if the news were about to open. The pause
  // gives it time to appear.
  await page.waitForTimeout(500);
  await expect(news).toBeHidden();
});

test("a new app icon is shown at once, and after a restart", async ({ page }) => {
  await openWithState(page, {});
  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("button", { name: /^App Icon/ }).click();
  await page.getByRole("radio", { name: /^Dark/ }).click();
  // Matches "icon" as a whole word in the rel list, so a link with only "apple-touch-icon" isn't
  // taken.
  const icon = page.locator('link[rel~="icon"]');
  await expect(icon).toHaveAttribute("href", /icon-dark/);
  // The choice must have reached the storage before the reload, as with the news above.
  await page.waitForTimeout(1500);
  await page.reload();
  await expect(icon).toHaveAttribute("href", /icon-dark/);
});

test("permissions show their state, and are no buttons in browsers", async ({ page, context }) => {
  await context.grantPermissions(["geolocation"]);
  await openWithState(page, {});
  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("button", { name: "Filter settings" }).click();
  await page.getByRole("textbox", { name: "Filter settings" }).fill("precise approximate");
  await expect(page.getByLabel("Location, Allowed, Shows where you are")).toBeVisible();
  // This would also pass on an empty list. The line before has shown that the permission is there,
  // so it must be there as something other than a button.
  await expect(page.getByRole("button", { name: /^Location, / })).toBeHidden();
});
