/*
 * Checks the translated app and its right-to-left layout in a real browser. The language is chosen
 * on its own page or planted, and the layout is then judged by where elements lie on the screen
 * and by the `dir` attribute of the document. Switching the direction takes a new start of the
 * app, so the tests distinguish between pressing the dialog's button, dismissing the dialog and
 * reloading.
 */
import { expect, type Page, test } from "@playwright/test";
import { swipeUntil } from "./finger";
import { openWithState, plantedPin } from "./plantState";
import { Walker } from "./walker";

const HERE = { latitude: 46.56, longitude: 7.89 };

/**
 * Returns the horizontal middle of a text, so that comparing two results tells which one lies
 * further right. Hidden copies of the text are filtered out, since more than one match would be an
 * error.
 */
async function middleOf(page: Page, text: string): Promise<number> {
  const box = (await page
    .getByText(text, { exact: true })
    .filter({ visible: true })
    .boundingBox())!;
  return box.x + box.width / 2;
}

test("the app speaks the chosen language from its first screen on", async ({ page }) => {
  await Walker.start(page, { at: HERE });
  await openWithState(page, { pins: [plantedPin("Hut")] });
  await page.goto("/language");
  await page.getByRole("radio", { name: "Deutsch" }).click();
  await expect(page.getByRole("heading", { name: "Sprache" })).toBeVisible();

  // Collects each tab label that appears while the app starts, even one that is soon replaced,
  // which a check at the end would miss. It observes `document` because the body doesn't exist yet
  // when the script runs.
  await page.addInitScript(() => {
    const spoken = new Set<string>();
    Object.assign(window, { spoken });
    new MutationObserver(() => {
      for (const tab of document.querySelectorAll("[role=tab]"))
        spoken.add(tab.getAttribute("aria-label")!);
    }).observe(document, { subtree: true, childList: true, attributes: true });
  });
  await page.goto("/");
  await expect(page.getByRole("tab", { name: "Kartenseite" })).toBeVisible();
  const spoken = await page.evaluate(() => [
    ...(window as never as { spoken: Set<string> }).spoken,
  ]);
  // English tab labels such as "Locations page" contain "page", the German ones don't. A single
  // English label during the start fails the test.
  expect(spoken.filter((label) => /page/.test(label))).toEqual([]);
  await page.getByRole("tab", { name: "Kartenseite" }).click();
  await expect(page.getByRole("region", { name: "Karte" })).toBeVisible();
});

test("Arabic is laid out from right to left, except for the compass", async ({ page }) => {
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, { hasSeenPinMarkersCoach: true });
  await page.goto("/language");
  await page.getByRole("radio", { name: "العربية" }).click();
  await page.getByRole("alertdialog").or(page.getByRole("dialog")).getByRole("button").click();
  // The test doesn't reload here: pressing the dialog's button has to be enough.
  await expect(page.locator("html")).toHaveAttribute("dir", "rtl");

  await page.goto("/compass");
  const tabs = page.getByRole("tab");
  await expect(tabs.first()).toBeVisible();
  const [first, last] = [await tabs.first().boundingBox(), await tabs.last().boundingBox()];
  // From right to left, the first tab lies furthest right.
  expect(first!.x).toBeGreaterThan(last!.x);
  // At heading 0, the letter for east has to stay to the right of the one for west, as on any
  // compass.
  expect(await middleOf(page, "ق")).toBeGreaterThan(await middleOf(page, "غ"));
});

test("without a restart, the layout changes to right-to-left at the next start", async ({
  page,
}) => {
  await openWithState(page, {});
  await page.goto("/language");
  await page.getByRole("radio", { name: "العربية" }).click();
  await expect(page.getByRole("dialog")).toBeVisible();
  // A press beside the dialog doesn't close it.
  await page.mouse.click(5, 5);
  await page.keyboard.press("Escape");
  await expect(page.getByRole("tab").first()).toBeVisible();
  // Checked once the tabs are visible again: the language has changed, but the direction waits for
  // the reload.
  await expect(page.locator("html")).not.toHaveAttribute("dir", "rtl");
  await page.reload();
  await expect(page.locator("html")).toHaveAttribute("dir", "rtl");
});

test("in Arabic, swipes and sliders run from right to left", async ({ page }) => {
  // Planted before the first page loads, so the app starts from right to left and needs no
  // restart. The language itself comes from `languageOverride`.
  await page.addInitScript(() => localStorage.setItem("pellmora.rtl", "1"));
  await Walker.start(page, { at: HERE, headingDeg: 0 });
  await openWithState(page, {
    languageOverride: "ar",
    unitSystem: "metric",
    pins: [plantedPin("Hut", { latitude: 46.61 }), plantedPin("Tent")],
  });
  // Labels may begin with invisible characters that control the text direction, U+200F and U+2068,
  // so the pattern skips them before the name.
  const row = (name: string) =>
    page.getByRole("button", { name: new RegExp(`^[\\u200F\\u2068]*${name}`) });
  await swipeUntil(row("Tent"), 120, page.getByRole("button", { name: "تراجع" }));
  await expect(row("Tent")).toBeHidden();

  await page.goto("/navigate?pinId=Hut");
  // The hut lies 0.05° of latitude north of the walker, about 5.6 km. The number comes first and
  // thus to the right of its unit.
  expect(await middleOf(page, "5.6")).toBeGreaterThan(await middleOf(page, "كم"));

  await page.goto("/compass-pins");
  const slider = page.getByRole("slider");
  const { x, y, width } = (await slider.boundingBox())!;
  // The slider's minimum is at its right end, so a tap 12 px inside that edge gives 0, and the
  // left arrow then raises the value.
  await page.touchscreen.tap(x + width - 12, y + 20);
  await expect(slider).toHaveAttribute("aria-valuenow", "0");
  await slider.press("ArrowLeft");
  await expect(slider).toHaveAttribute("aria-valuenow", "1");
});
