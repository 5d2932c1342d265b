import { expect, type Locator, type Page } from "@playwright/test";

const STEP_PX = 8;
const STEP_MS = 16;

interface Point {
  x: number;
  y: number;
}

/** Sends touches of one finger; without a point it is lifted. */
async function fingerOn(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  return (type: "touchStart" | "touchMove" | "touchEnd" | "touchCancel", point?: Point) =>
    devtools.send("Input.dispatchTouchEvent", { type, touchPoints: point ? [point] : [] });
}

/** Swipes sideways over an element, slowly. */
export async function swipe(target: Locator, byPx: number): Promise<void> {
  const page = target.page();
  const box = await target.boundingBox();
  if (!box) throw new Error("Nothing there to swipe");
  const touch = await fingerOn(page);
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  await touch("touchStart", { x, y });
  for (let moved = 0; moved < Math.abs(byPx); moved += STEP_PX) {
    await touch("touchMove", { x: x + Math.sign(byPx) * (moved + STEP_PX), y });
    await page.waitForTimeout(STEP_MS);
  }
  // Without this pause, the swipe would end with a fling.
  await page.waitForTimeout(150);
  await touch("touchMove", { x: x + byPx, y });
  await touch("touchEnd");
}

/**
 * Swipes until `done` is visible. On a busy machine a slow swipe can count as a long press, which
 * opens a dialog.
 */
export async function swipeUntil(target: Locator, byPx: number, done: Locator): Promise<void> {
  const page = target.page();
  const dialog = page.getByRole("dialog");
  await expect(async () => {
    await page.keyboard.press("Escape");
    await expect(dialog).toHaveCount(0);
    await swipe(target, byPx);
    await expect(done.or(dialog)).toBeVisible();
    expect(await dialog.count()).toBe(0);
  }).toPass();
}

/** Touches a point. Returns functions to move and to lift the finger. */
export async function layFinger(page: Page, x: number, y: number) {
  const touch = await fingerOn(page);
  await touch("touchStart", { x, y });
  return {
    moveTo: (toX: number) => touch("touchMove", { x: toX, y }),
    lift: () => touch("touchEnd"),
  };
}

/**
 * Rests a finger on an element until the browser takes it for a long press, as on Android. Returns a function
 * to lift it. The page can't be clicked afterwards.
 */
export async function restFinger(target: Locator) {
  const page = target.page();
  await (await target.elementHandle())!.waitForElementState("stable");
  const { x, y, width, height } = (await target.boundingBox())!;
  const devtools = await page.context().newCDPSession(page);
  // Touches that are sent directly never become long presses.
  await devtools.send("Emulation.setEmitTouchEventsForMouse", {
    enabled: true,
    configuration: "mobile",
  });
  const touch = (type: "mousePressed" | "mouseReleased") =>
    devtools.send("Input.emulateTouchFromMouseEvent", {
      type,
      x: Math.round(x + width / 2),
      y: Math.round(y + height / 2),
      button: "left",
      clickCount: 1,
    });
  const isLong = page.evaluate(
    () => new Promise<void>((resolve) => addEventListener("contextmenu", () => resolve(), true)),
  );
  await touch("mousePressed");
  await isLong;
  return () => touch("mouseReleased");
}

/** Drags up or down at full speed; with `end` null the finger stays on the screen. */
export async function drag(
  page: Page,
  x: number,
  fromY: number,
  toY: number,
  end: "touchEnd" | "touchCancel" | null = "touchEnd",
) {
  const touch = await fingerOn(page);
  await touch("touchStart", { x, y: fromY });
  for (let step = 1; step <= 8; step++) {
    await touch("touchMove", { x, y: fromY + ((toY - fromY) * step) / 8 });
  }
  if (end) await touch(end);
}
