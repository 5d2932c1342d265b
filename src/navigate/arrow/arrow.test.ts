/*
 * Checks the pure geometry of the arrow, its arc, the ghosts and the sonar rings with values that
 * can be worked out by hand.
 */
import { expect, test } from "vitest";
import { arcPath, fitArrow, ringAt } from "./geometry";
import { CYAN_GHOST, ghostAt, RED_GHOST } from "./glitch";

/**
 * The margins of 16 px leave 216 to 484. An arrow of 200 px can't be centred above 316, which is
 * 16 px below the middle at 300.
 */
const room = { areaHeight: 600, top: 200, bottom: 500, maxSize: 200 };

test.each([
  ["at its largest size", room, 200, 16],
  [
    "at least 150 px wide, even if the texts leave less",
    { ...room, top: 500, bottom: 550 },
    150,
    225,
  ],
  ["in the middle of its area", { ...room, top: 150 }, 200, 0],
  ["at full size until the first layout", { ...room, areaHeight: 0 }, 240, 0],
])("the arrow is drawn %s", (_, measures, size, offset) => {
  expect(fitArrow(measures)).toEqual({ scale: size / 240, offset });
});

test("the arc reaches as far to the left of the tip as to the right", () => {
  expect(arcPath(100, 50, 90)).toBe("M 50.00 100.00 A 50 50 0 0 1 150.00 100.00");
});

// The jitter of 15° keeps the angles within 138° to 168° and -42° to -12°, so the sign of x never
// changes. The distance is at most 13 px times the power of 0.7, which is 9.1 px.
test("the ghosts move a few pixels to opposite sides, and are invisible at intensity 0", () => {
  for (let phase = 0; phase < 1; phase += 0.01) {
    const cyan = ghostAt(CYAN_GHOST, phase, 3, 1, 0.7);
    const red = ghostAt(RED_GHOST, phase, 3, 1, 0.7);
    expect(cyan.x).toBeLessThanOrEqual(0);
    expect(red.x).toBeGreaterThanOrEqual(0);
    expect(Math.hypot(red.x, red.y)).toBeLessThanOrEqual(9.1);
  }
  expect(ghostAt(RED_GHOST, 0.5, 3, 0, 0.7)).toMatchObject({ opacity: 0 });
});

// At 0.2 of the cycle with a share of 0.4, the ring is at half its age: half the peak opacity, and
// 1 + 0.5 * 2 = 2 in scale. A share of 0 must not divide by zero.
test("a ring fades while it grows, and is invisible after its share of the cycle", () => {
  expect(ringAt(0, 0.4, 2)).toEqual({ opacity: 0.7, scale: 1 });
  expect(ringAt(0.2, 0.4, 2)).toEqual({ opacity: 0.35, scale: 2 });
  expect(ringAt(0.5, 0.4, 2).opacity).toBe(0);
  expect(ringAt(0.3, 0, 2).opacity).toBe(0);
});
