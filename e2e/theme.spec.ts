/*
 * Checks when a theme takes effect, when it is discarded and when it is kept, and how the page
 * looks before the app's scripts run. The look is judged by the background colour, on the body
 * once the app runs and on the html element while its scripts are blocked. Before a reload that
 * depends on what was stored, a test has to outwait the storage's debounce.
 */
import { expect, type Page, test } from "@playwright/test";
import { openWithState } from "./plantState";

/**
 * Browsers report computed colours in this notation, and toHaveCSS compares them as text, so a hex
 * value wouldn't match.
 */
const DARK_RED = "rgb(21, 20, 20)";
const NATURE = "rgb(30, 32, 31)";

async function openThemes(page: Page): Promise<void> {
  await page.getByRole("tab", { name: "Settings" }).click();
  await page.getByRole("button", { name: /^Theme, / }).click();
}

/** Checks the background colour of the page. */
const expectLook = (page: Page, color: string) =>
  expect(page.locator("body")).toHaveCSS("background-color", color);

test("a previewed theme is discarded on leaving the screen, and on closing the app", async ({
  page,
}) => {
  await openWithState(page, {});
  await openThemes(page);
  await expect(page.getByRole("radio", { name: "Pellmora" })).toBeChecked();
  await page.getByRole("radio", { name: "Nature" }).click();
  // The preview colours the page before "Apply" is pressed.
  await expectLook(page, NATURE);
  await page.getByRole("button", { name: "Back" }).click();
  await expectLook(page, DARK_RED);

  await page.getByRole("button", { name: /^Theme, / }).click();
  await page.getByRole("radio", { name: "Nature" }).click();
  await expectLook(page, NATURE);
  // Longer than the debounce of the storage.
  await page.waitForTimeout(1500);
  // Also before the app's scripts have loaded.
  await page.route("**/*.js", (route) => route.abort());
  await page.reload();
  await expect(page.locator("html")).toHaveCSS("background-color", DARK_RED);
  // The second reload lets the scripts through, to see that the app doesn't restore the preview
  // from its storage either.
  await page.unroute("**/*.js");
  await page.reload();
  await expectLook(page, DARK_RED);
});

test("on a dark system the page is dark at once, also after a light theme", async ({ page }) => {
  const theme = { devThemeOverrideEnabled: true, devThemeSeed: "#336699" };
  await page.emulateMedia({ colorScheme: "light" });
  await openWithState(page, theme);
  // Makes sure that the light theme was really in use before the system turns dark.
  await expect(page.locator("html")).toHaveCSS("color-scheme", "light");
  await page.emulateMedia({ colorScheme: "dark" });
  // The scripts of the app never arrive.
  await page.route("**/*.js", (route) => route.abort());
  await page.reload();
  await expect(page.locator("html")).toHaveCSS("background-color", DARK_RED);
});

test("a theme is kept by one press, or by two quick ones", async ({ page }) => {
  await openWithState(page, {});
  await openThemes(page);
  await page.getByRole("radio", { name: "Nature" }).click();
  // Both clicks happen in one task, before the page can react to the first. Separate clicks by
  // Playwright might find the button gone.
  await page.getByRole("button", { name: "Apply" }).evaluate((button: HTMLElement) => {
    button.click();
    button.click();
  });
  // A second press that also went back would have left the settings.
  await expect(page.getByRole("heading", { name: "Settings" })).toBeVisible();
  await expectLook(page, NATURE);
  // Outwaits the storage's debounce, otherwise the reload could come before the theme is written.
  await page.waitForTimeout(1500);
  await page.reload();
  await expectLook(page, NATURE);
});

test("the settings say what the map's style is when the system turns dark", async ({ page }) => {
  await page.emulateMedia({ colorScheme: "light" });
  const theme = { devThemeOverrideEnabled: true, devThemeSeed: "#336699" };
  await openWithState(page, { ...theme, lastTab: "settings" });
  await expect(page.getByRole("button", { name: "Map Style, Auto (Light)" })).toBeVisible();
  // There is no reload after this, so the label has to follow the system while the screen is open.
  await page.emulateMedia({ colorScheme: "dark" });
  await expect(page.getByRole("button", { name: "Map Style, Auto (Dark)" })).toBeVisible();
});
