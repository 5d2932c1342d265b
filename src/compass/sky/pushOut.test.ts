/*
 * Covers both thresholds, the wrap at north (359 to 2 is 3 degrees) and the limit itself: a gap of
 * exactly 6 doesn't push out.
 */
import { expect, test } from "vitest";
import { isPushedOut } from "./pushOut";

test.each([
  ["no pins", false, 2, [], false],
  ["a pin across north", false, 2, [100, 359], true],
  ["a pin a little away", false, 2, [8], false],
  ["a pin that has moved a little", true, 2, [10], true],
  ["a pin that has moved clear", true, 2, [12.5], false],
])("the sun and %s", (_, wasOut, bearingDeg, pins, isOut) => {
  expect(isPushedOut(wasOut, bearingDeg, pins)).toBe(isOut);
});
