/*
 * Checks how the form for a new location answers to a mouse, to touches and to the keyboard: what
 * closes it, and what must leave it open. Each test but the one about the search begins with
 * openForm, which hands back the risen sheet and its name field. Input that Playwright's own
 * methods don't express, such as the page scale, two fingers or the key codes of an input method,
 * goes through a session of the Chrome DevTools Protocol, which needs Chromium. A check that the
 * sheet stayed open comes after a fixed wait, as a sheet that is just closing would still count as
 * visible.
 */
import { expect, type Page, test } from "@playwright/test";
import { drag } from "./finger";
import { openWithState } from "./plantState";

async function openForm(page: Page) {
  await openWithState(page, {});
  await page.getByRole("button", { name: "Actions" }).click();
  await page.getByRole("button", { name: "Mark location" }).click();
  const sheet = page.getByRole("dialog", { name: "New location" });
  const field = sheet.getByLabel("Location name");
  // Waits until the sheet has risen.
  await field.click();
  return { sheet, field };
}

/** Longer than the animation of a closing sheet. */
const CLOSING_MS = 600;

test("a mouse selects text in a sheet's field, and finds the browser's menu there", async ({
  page,
}) => {
  const { sheet, field } = await openForm(page);
  await field.fill("Camp");
  const { x, y } = (await field.boundingBox())!;
  await page.mouse.move(x + 20, y + 20);
  await page.mouse.down();
  // The pointer goes 180 px down while pressed. A finger that goes 200 px down from the field
  // closes the form, as the end of the keyboard's test shows.
  await page.mouse.move(x + 150, y + 200, { steps: 8 });
  await page.mouse.up();
  await page.waitForTimeout(CLOSING_MS);
  await expect(sheet).toBeVisible();
  expect(await page.evaluate(() => String(getSelection()))).toBe("Camp");

  // Not awaited here, since the promise settles only after the right click below. The listener has
  // to be in place before that click.
  const hasMenu = page.evaluate(
    () =>
      new Promise((resolve) => {
        // The listener runs in the capture phase, ahead of the handlers further down. The timeout
        // delays the reading of defaultPrevented until those had their chance to cancel the event.
        const check = (event: Event) => setTimeout(() => resolve(!event.defaultPrevented));
        window.addEventListener("contextmenu", check, true);
      }),
  );
  await field.click({ button: "right" });
  expect(await hasMenu).toBe(true);
});

test("if the browser has moved the page up, a drag down doesn't close the form", async ({
  page,
}) => {
  const { sheet, field } = await openForm(page);
  // A keyboard can't be opened here, but an enlarged page moves in the same way.
  const scale = 1.5;
  const devtools = await page.context().newCDPSession(page);
  await devtools.send("Emulation.setPageScaleFactor", { pageScaleFactor: scale });
  // Moves the visible part of the enlarged page down to this button. The poll below waits for
  // that, so that the shift isn't read too early.
  await sheet.getByRole("button", { name: "Cancel" }).evaluate((cancel) => cancel.scrollIntoView());
  const readShift = () => page.evaluate(() => visualViewport!.pageTop);
  await expect.poll(readShift).toBeGreaterThan(200);
  const shift = await readShift();
  const fieldY = await field.evaluate((input) => input.getBoundingClientRect().y);
  // The field's position doesn't count the shift of the visible part, but a touch does, and in
  // enlarged pixels. With a field at 500 and a shift of 250, the finger goes to (500 + 20 - 250) *
  // 1.5 = 405.
  const y = (fieldY + 20 - shift) * scale;
  await drag(page, 200, y, y + 200 * scale);
  await page.waitForTimeout(CLOSING_MS);
  await expect(sheet).toBeVisible();
  // The drag has moved the page back towards its top instead of the sheet.
  expect(await readShift()).toBeLessThan(shift);
});

test("a phone's keyboard, which covers the end of the page, doesn't move a form", async ({
  page,
}) => {
  const { sheet, field } = await openForm(page);
  await field.fill("Camp");
  const before = (await field.boundingBox())!;
  const setVisibleHeight = (height: number) =>
    page.evaluate((value) => {
      // An own property hides the browser's getter. It must be configurable, because the second
      // call below defines it again, which would otherwise throw.
      Object.defineProperty(visualViewport, "height", { value, configurable: true });
      visualViewport!.dispatchEvent(new Event("resize"));
    }, height);
  await setVisibleHeight(400);
  await page.waitForTimeout(CLOSING_MS);
  expect(await field.boundingBox()).toEqual(before);

  // Most people only want to hide the keyboard.
  await page.touchscreen.tap(195, 60);
  await page.waitForTimeout(CLOSING_MS);
  await expect(field).toHaveValue("Camp");
  await field.tap();
  // While only 400 px are visible, this drag takes the focus from the field and the form returns
  // to its place. The same drag closes it once the full height is back.
  await drag(page, 195, before.y + 20, before.y + 220);
  await expect(field).not.toBeFocused();
  await expect.poll(() => field.boundingBox()).toEqual(before);
  await setVisibleHeight(844);
  await drag(page, 195, before.y + 20, before.y + 220);
  await expect(sheet).toBeHidden();
});

test.describe("on a phone", () => {
  // Touches enlarge the page only there.
  test.use({ isMobile: true });

  test("two fingers beside a sheet don't enlarge the page", async ({ page }) => {
    await openForm(page);
    const devtools = await page.context().newCDPSession(page);
    // Each x becomes a finger at height 60, and its index is the id that ties the finger's events
    // together. Without any x the list is empty, which lifts both fingers.
    const touch = (type: "touchStart" | "touchMove" | "touchEnd", ...xs: number[]) =>
      devtools.send("Input.dispatchTouchEvent", {
        type,
        touchPoints: xs.map((x, id) => ({ x, y: 60, id })),
      });
    await touch("touchStart", 180, 220);
    // The fingers part from 40 px to 240 px, at 80 and 320, which would enlarge a page that allows
    // it.
    for (let step = 1; step <= 10; step++)
      await touch("touchMove", 180 - 10 * step, 220 + 10 * step);
    await touch("touchEnd");
    expect(await page.evaluate(() => visualViewport!.scale)).toBe(1);
  });
});

/** Presses and releases a key of a keyboard with an input method, which may handle the press itself. */
async function pressKey(page: Page, key: string, pressCode: number | null, releaseCode: number) {
  const devtools = await page.context().newCDPSession(page);
  // The same string serves as key and as code. That fits Escape and Enter, but not a letter, whose
  // two names differ.
  const send = (type: "rawKeyDown" | "keyUp", windowsVirtualKeyCode: number) =>
    devtools.send("Input.dispatchKeyEvent", { type, key, code: key, windowsVirtualKeyCode });
  // With null, only the release reaches the page.
  if (pressCode !== null) await send("rawKeyDown", pressCode);
  await send("keyUp", releaseCode);
}

/**
 * Leaves a composition open with the caret at its end. It goes to the focused field, so a field
 * must have the focus before.
 */
async function typeHalfAWord(page: Page, text: string) {
  const devtools = await page.context().newCDPSession(page);
  const end = text.length;
  await devtools.send("Input.imeSetComposition", { text, selectionStart: end, selectionEnd: end });
}

test("Escape closes a form only if it was pressed for the page", async ({ page }) => {
  const { sheet } = await openForm(page);
  await typeHalfAWord(page, "さ");
  // The press carries 229, the code for a key that the input method handles, and only the release
  // has Escape's own 27. A form that closed on the release alone would fail here.
  await pressKey(page, "Escape", 229, 27);
  // Pressed in the browser's menu or file picker.
  await pressKey(page, "Escape", null, 27);
  await page.waitForTimeout(CLOSING_MS);
  await expect(sheet).toBeVisible();
  await pressKey(page, "Escape", 27, 27);
  await expect(sheet).toBeHidden();
});

test("a phone's keyboard starts the search though its word counts as unfinished", async ({
  page,
}) => {
  await openWithState(page, {});
  await page.goto("/search");
  await page.getByRole("textbox").focus();
  await typeHalfAWord(page, "xqqz");
  // This Enter belongs to the input method and must not start the search. The next one has the
  // code 13 and must, although the composition was never ended.
  await pressKey(page, "Enter", 229, 229);
  await expect(page.getByRole("textbox")).toBeFocused();
  await pressKey(page, "Enter", 13, 13);
  await expect(page.getByText("No matches")).toBeVisible();
});
