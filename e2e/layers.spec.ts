/*
 * Tries out sheets, dialogs and banners in the app's gallery, each opened by `openSection` from
 * the extended `test`. The examples write what happened into a line of text, such as "Events:
 * closed, saved". Comparing the whole line shows both that an event came and that it came once.
 * Since much of this depends on animations and timing, the tests wait for rest or control the
 * clock before they touch anything.
 */
import { expect, type Locator } from "@playwright/test";
import { drag } from "./finger";
import { test } from "./galleryTest";

test("a sheet is pulled down, scrolls, and can't be touched while it closes", async ({
  page,
  openSection,
}) => {
  await openSection("Sheet");
  const sheet = page.getByRole("dialog", { name: "Example sheet" });
  const firstLine = sheet.getByText("Line 1", { exact: true });
  const save = sheet.getByRole("button", { name: "Save" });
  await page.getByRole("button", { name: "Open a long sheet" }).tap();
  await expect(firstLine).toBeInViewport();
  // Earlier presses would count as a double tap.
  await page.waitForTimeout(350);

  // Dragging scrolls the content, except downwards at its top.
  await drag(page, 200, 700, 300);
  // The finger moved up by 400 px, so the first line has left the screen.
  await expect(firstLine).not.toBeInViewport();
  // Pulls down while the content is still scrolled, which may scroll it back but not close the
  // sheet.
  await drag(page, 200, 300, 340);
  await expect(sheet).toBeVisible();
  // The handle always moves the sheet.
  await drag(page, 200, 40, 300);
  await expect(page.getByText("Events: closed", { exact: true })).toBeVisible();

  await page.getByRole("button", { name: "Open a short sheet" }).tap();
  await save.tap();
  await expect(page.getByText("Events: closed, saved", { exact: true })).toBeVisible();
  // Remembered while the sheet is open, since the button moves away as the sheet closes.
  const place = (await save.boundingBox())!;
  await page.mouse.click(200, 50);
  // Presses where the button was. `page.mouse` doesn't wait until an element is ready, as a
  // locator would, so the press falls into the closing animation. Neither it nor the next one may
  // add an event: one "closed" is expected, and no second "saved".
  await page.mouse.click(place.x + 50, place.y + 20);
  await page.mouse.click(200, 50);
  await expect(page.getByText("Events: closed, saved, closed", { exact: true })).toBeVisible();
});

test("a sheet stays open when the phone cancels a pull", async ({ page, openSection }) => {
  await openSection("Sheet");
  await page.getByRole("button", { name: "Open a long sheet" }).tap();
  const sheet = page.getByRole("dialog", { name: "Example sheet" });
  // Only the waiting matters here, not the position: the handle has to be in place before it is
  // pulled.
  await restingY(sheet.getByText("Line 1", { exact: true }));
  // The same pull closes the sheet in the test above, so the cancelled end makes the difference.
  await drag(page, 200, 40, 300, "touchCancel");
  // Longer than the animation of a closing sheet.
  await page.waitForTimeout(600);
  await expect(sheet).toBeVisible();
});

/** Position of an element after its spring animation has ended. */
function restingY(target: Locator): Promise<number> {
  return target.evaluate(async (element) => {
    let y = Infinity;
    for (let still = 0; still < 12; still += 1) {
      await new Promise(requestAnimationFrame);
      const { top } = element.getBoundingClientRect();
      if (Math.abs(top - y) > 0.05) still = 0;
      y = top;
    }
    return y;
  });
}

test("dragging a slider doesn't move its sheet", async ({ page, openSection }) => {
  await openSection("Sheet");
  await page.getByRole("button", { name: "Open a short sheet" }).tap();
  const slider = page.getByRole("slider", { name: "Amount" });
  // Measured at rest, or the opening animation would look like a movement of the sheet.
  const y = await restingY(slider);
  await drag(page, 360, y + 20, y + 180, null);
  await expect(slider).toHaveAttribute("aria-valuenow", "10");
  // With a precision of 0, the sheet may have moved by less than half a pixel, while the finger
  // went down 160.
  expect((await slider.boundingBox())!.y).toBeCloseTo(y, 0);
});

test("the keyboard stays inside a dialog and returns to where it was", async ({
  page,
  openSection,
}) => {
  await openSection("Dialog");
  const opener = page.getByRole("button", { name: "Ask a question" });
  const dialog = page.getByRole("dialog", { name: "Delete pin?" });
  await opener.press("Enter");
  // Waits until the focus has moved into the dialog; a Tab pressed earlier would start from the
  // page behind it.
  await expect(dialog.locator(":focus")).toBeAttached();
  // The second "Cancel" shows that the focus goes round inside the dialog instead of leaving it
  // after the last button.
  for (const name of ["Cancel", "Delete", "Cancel"]) {
    await page.keyboard.press("Tab");
    await expect(dialog.getByRole("button", { name })).toBeFocused();
  }
  await page.keyboard.press("Escape");
  await expect(dialog).toHaveCount(0);
  await expect(opener).toBeFocused();
  // Nothing follows the colon, so Escape has chosen neither action.
  await expect(page.getByText("Chosen:", { exact: true })).toBeVisible();
});

test("an action of a dialog runs once, however often it is tapped", async ({
  page,
  openSection,
}) => {
  await openSection("Dialog");
  await page.getByRole("button", { name: "Ask a question" }).click();
  // Presses four times in quick succession at the same place, faster than the dialog can go away.
  await page.getByRole("button", { name: "Delete" }).click({ clickCount: 4 });
  await expect(page.getByRole("dialog")).toHaveCount(0);
  // The exact match would fail if a second run had added anything to the line.
  await expect(page.getByText("Chosen: Delete", { exact: true })).toBeVisible();
});

test("banners fold into the pill by swipe, chevron and time, and come back", async ({
  page,
  openSection,
}) => {
  // Stops the banners' timers until the test advances the clock.
  await page.clock.install({ time: 0 });
  await page.clock.pauseAt(1000);
  await openSection("Banners");
  const banner = page.getByRole("button", { name: "Location is off", exact: true });
  const collapse = page.getByRole("button", { name: "Collapse notice" });
  // Waits for the animation.
  await banner.click({ trial: true });
  const { x, y } = (await banner.boundingBox())!;
  // An upward swipe of 80 px that starts on the banner.
  await drag(page, x + 60, y + 20, y - 60);
  // One of three banners is folded. The chevron folds the second and the elapsed time the third,
  // so the count goes from 2 to 1 to 0.
  await expect(collapse).toHaveCount(2);
  // Clicks are ignored until the next task after a swipe.
  await page.clock.runFor(1);
  await collapse.first().click();
  await expect(collapse).toHaveCount(1);
  await page.clock.runFor(5000);
  await expect(collapse).toHaveCount(0);
  // The pill's name joins the texts of the folded banners, and pressing it brings back all three.
  await page.getByRole("button", { name: /^Location is off\. .*Looking for a new route/ }).click();
  // Waits for the animation of the banners.
  await page.clock.runFor(1000);
  await expect(collapse).toHaveCount(3);
});
