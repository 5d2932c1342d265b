import type { Locator } from "@playwright/test";

const STEP_PX = 8;
const STEP_MS = 16;

/** Draws a finger sideways over something, as slowly as a person who looks what happens. */
export async function swipe(target: Locator, byPx: number): Promise<void> {
  const page = target.page();
  const box = await target.boundingBox();
  if (!box) throw new Error("Nothing there to swipe");
  const devtools = await page.context().newCDPSession(page);
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2];
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", dx = 0) =>
    devtools.send("Input.dispatchTouchEvent", {
      type,
      touchPoints: type === "touchEnd" ? [] : [{ x: x + dx, y }],
    });
  await touch("touchStart");
  for (let moved = 0; moved < Math.abs(byPx); moved += STEP_PX) {
    await touch("touchMove", Math.sign(byPx) * (moved + STEP_PX));
    await page.waitForTimeout(STEP_MS);
  }
  // A finger at rest flings nothing.
  await page.waitForTimeout(150);
  await touch("touchMove", byPx);
  await touch("touchEnd");
}
