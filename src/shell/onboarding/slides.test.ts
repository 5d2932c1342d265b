/*
 * Checks the swipe thresholds right at their edges and the stop at the first and last slide, with
 * one right-to-left case.
 */
import { expect, test } from "vitest";
import { isSwipe, slideAfterSwipe } from "./slides";

// A drag of -60 just turns the slide, -59 doesn't; in the last row 80 * -1 = -80, so the deck
// moves forward.
test.each([
  { from: 0, dx: -60, dir: 1, to: 1 },
  { from: 0, dx: -59, dir: 1, to: 0 },
  { from: 0, dx: 200, dir: 1, to: 0 },
  { from: 2, dx: -200, dir: 1, to: 2 },
  { from: 2, dx: 61, dir: 1, to: 1 },
  { from: 1, dx: 80, dir: -1, to: 2 },
] as const)("a swipe of $dx from slide $from ends on $to", ({ from, dx, dir, to }) => {
  expect(slideAfterSwipe(from, dx, dir)).toBe(to);
});

test("a mostly vertical or tiny drag is no swipe", () => {
  expect([isSwipe(10, 0), isSwipe(30, 31), isSwipe(-11, 4)]).toEqual([false, false, true]);
});
