/*
 * Checks the pure functions behind banners and pill with values on and next to their limits:
 * reading time, placement in the header and swipe detection.
 */
import { expect, test } from "vitest";
import { autoCollapseDelayMs, isBannerSwipe, swipeCollapses } from "./bannerCollapse";
import { resolvePillPlacement } from "./pillPlacement";

// 50 letters give 2000 + 60 * 50 = 5000, just the minimum. A dense character weighs 2.5, so 40 of
// them count as 100. An emoji counts once, as the loop goes by code point.
test.each([
  ["a".repeat(50), 5000],
  ["a".repeat(51), 5060],
  ["a".repeat(100), 8000],
  ["漢".repeat(20), 5000],
  ["漢".repeat(40), 8000],
  ["한".repeat(40), 8000],
  ["か".repeat(40), 8000],
  ["😀".repeat(100), 8000],
])("a banner with the text %s collapses after %d ms", (message, delayMs) => {
  expect(autoCollapseDelayMs(message)).toBe(delayMs);
});

// With room on both sides the span is 128 to 222, so the centred left of 123 moves to 128. With no
// room the span is 153 to 152, and the left end wins.
test.each([
  ["a free header", 300, [], { left: 123, compact: false }],
  ["an unmeasured element", 300, [[0, 0]], { left: 123, compact: false }],
  [
    "room on both sides",
    300,
    [
      [0, 120],
      [230, 70],
    ],
    { left: 128, compact: false },
  ],
  [
    "room for the compact pill",
    300,
    [
      [0, 120],
      [180, 120],
    ],
    { left: 134, compact: true },
  ],
  ["pushed to the left", 300, [[160, 140]], { left: 98, compact: false }],
  ["an obstacle in the middle counts as right", 300, [[140, 20]], { left: 78, compact: false }],
  [
    "no room",
    300,
    [
      [0, 145],
      [160, 140],
    ],
    { left: 153, compact: true },
  ],
])("the pill with %s", (_, containerWidth, obstacles, placement) => {
  const frames = obstacles.map(([x = 0, width = 0]) => ({ x, width }));
  expect(resolvePillPlacement(containerWidth, frames, 54, 32, 8)).toEqual(placement);
});

// Both limits are strict: 8 px is too short, and an exact diagonal doesn't count.
test("only an upward movement is a swipe", () => {
  const isSwipe = [
    [0, -9],
    [0, -8],
    [9, -9],
    [20, -9],
    [0, 30],
  ].map(([dx = 0, dy = 0]) => isBannerSwipe(dx, dy));
  expect(isSwipe).toEqual([true, false, false, false, false]);
});

test("a banner collapses after a long swipe or a quick one", () => {
  expect(swipeCollapses(-20, -100)).toBe(false);
  expect(swipeCollapses(-20, -600)).toBe(true);
  expect(swipeCollapses(-25, 0)).toBe(true);
});
