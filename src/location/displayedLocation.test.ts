/*
 * Checks the comparison at its rounding limits. Latitudes 10.00004 and 10.00006 become 100000 and
 * 100001, so they differ, while an unknown accuracy counts as -1, not 0.
 */
import { expect, test } from "vitest";
import { isSameDisplayedLocation } from "./displayedLocation";

const at = (latitude: number, accuracy: number | null = 5) => ({
  latitude,
  longitude: 7,
  accuracy,
});

test.each([
  [at(10.00001, 4.6), at(10.00004, 5.4), true],
  [at(10.00004), at(10.00006), false],
  [at(10, 5.4), at(10, 5.6), false],
  [at(10, null), at(10, null), true],
  [at(10, null), at(10, 0), false],
  [at(10), null, false],
  [null, null, true],
])("%o and %o look the same: %s", (a, b, same) => {
  expect(isSameDisplayedLocation(a, b)).toBe(same);
});
