/*
 * Checks the proportional scale, its limits and custom arguments.
 */
import { expect, test } from "vitest";
import { compactScale } from "./compactScale";

// `undefined` selects the defaults. In the last row, 700 / 800 is 0.875, which the floor raises to
// 0.9.
test.each([
  [600, undefined, undefined, 0.8],
  [700, undefined, undefined, 700 / 750],
  [750, undefined, undefined, 1],
  [700, 800, 0.9, 0.9],
])("a window %d px high", (height, reference, floor, scale) => {
  expect(compactScale(height, reference, floor)).toBeCloseTo(scale);
});
