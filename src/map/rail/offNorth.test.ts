/*
 * Pins both thresholds of the hysteresis, including their exact edges, and bearings that wrap
 * around a full turn.
 */
import { expect, test } from "vitest";
import { isOffNorth } from "./offNorth";

test.each([
  [1.9, false, false],
  [2, false, true],
  [1, true, true],
  [0.75, true, false],
  [359, false, false],
  [-3, false, true],
  [720, true, false],
])("bearing %f°, shown before: %s, shown now: %s", (bearingDeg, before, now) => {
  expect(isOffNorth(bearingDeg, before)).toBe(now);
});
