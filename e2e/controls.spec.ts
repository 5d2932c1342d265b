/*
 * Tries switches, buttons, segmented controls and fonts on a gallery page, away from the rest of
 * the app. Each test opens a section through the openSection fixture and then compares the
 * announced state, the measured position or a press counter before and after the input.
 */
import { expect } from "@playwright/test";
import { test } from "./galleryTest";

test("a switch follows its owner, and slides back when the change is refused", async ({
  page,
  openSection,
}) => {
  await openSection("Switches");
  // Measures the left edge of the thumb itself, because the checked state alone wouldn't show a
  // thumb that stopped on the wrong side.
  const thumbX = async (name: string) =>
    (await page.getByRole("switch", { name, exact: true }).locator("> div > div").boundingBox())!.x;

  const follows = page.getByRole("switch", { name: "Follows" });
  await expect(follows).toBeChecked();
  const on = await thumbX("Follows");
  await follows.focus();
  await page.keyboard.press("Space");
  await expect(follows).not.toBeChecked();
  // Polled, since the thumb is still sliding when the state has already changed.
  await expect.poll(() => thumbX("Follows")).toBeLessThan(on - 10);
  // The touch target is larger than the switch.
  await follows.click({ position: { x: 26, y: -4 }, force: true });
  await expect(follows).toBeChecked();

  const refuses = page.getByRole("switch", { name: "Refuses" });
  const off = await thumbX("Refuses");
  await refuses.click();
  // The thumb needs time to leave and come back. Checked at once, the switch would pass before
  // anything had moved.
  await page.waitForTimeout(500);
  await expect(refuses).not.toBeChecked();
  expect(await thumbX("Refuses")).toBeCloseTo(off, 0);
});

test("buttons and segments answer mouse and keyboard, and only while enabled", async ({
  page,
  openSection,
}) => {
  await openSection("Buttons");
  await page.getByRole("button", { name: "Ghost" }).click();
  await page.getByRole("button", { name: "Delete the pin" }).press("Enter");
  // Force gets the click past Playwright's wait for an enabled button. The counter must still say
  // 2, one press each from Ghost and Delete.
  await page.getByRole("button", { name: "Busy" }).click({ force: true });
  await expect(page.getByRole("button", { name: "Pressed 2 times" })).toBeVisible();

  await openSection("Segmented controls");
  await page.getByRole("button", { name: "Imperial", disabled: false }).press("Enter");
  await expect(page.getByRole("button", { name: "Imperial, selected" })).toBeVisible();
  await expect(page.getByRole("button", { name: "Trash", pressed: true })).toHaveCount(2);
});

test("a highlight follows its segment, and stays when the choice is taken back at once", async ({
  page,
  openSection,
}) => {
  await openSection("Segmented controls");
  const metric = page.getByRole("button", { name: "Metric" }).first();
  const imperial = page.getByRole("button", { name: "Imperial" }).first();
  // The highlight is the first child of the segments' common parent, so it is found by position
  // and not by a name.
  const highlightX = async () => (await metric.locator("xpath=../*[1]").boundingBox())!.x;
  const start = await highlightX();

  // Both presses within one frame, before the highlight has moved.
  await imperial.evaluate(async (button) => {
    const press = (on: Element) => on.dispatchEvent(new MouseEvent("click", { bubbles: true }));
    press(button);
    // Ends the current task, so the first choice can be handled before the second press takes it
    // back.
    await new Promise((resolve) => setTimeout(resolve));
    press(button.previousElementSibling!);
  });
  // Leaves time for a slide that shouldn't happen; an immediate measurement would miss a highlight
  // that sets off late.
  await page.waitForTimeout(400);
  await expect(page.getByRole("button", { name: "Metric, selected" })).toBeVisible();
  expect(await highlightX()).toBeCloseTo(start, 0);

  await imperial.click();
  await expect.poll(highlightX).toBeGreaterThan(start + 50);
});

test("texts appear in the system's font when the app's fonts do not arrive", async ({
  page,
  openSection,
}) => {
  let asked = 0;
  // Only counts. The route is neither fulfilled, continued nor aborted, so the font requests stay
  // pending, as on a stalled connection.
  await page.route(/\.woff2/, () => void asked++);
  await openSection("Buttons");
  await expect(page.getByText("Secondary")).toBeVisible({ timeout: 6000 });
  // Without a request for a font, the visible text would say nothing about the fallback.
  expect(asked).toBeGreaterThan(0);
});
