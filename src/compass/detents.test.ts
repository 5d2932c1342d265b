/*
 * Checks which single mark a turn reports, including turns through north and marks that tie.
 */
import { expect, test } from "vitest";
import { crossedDetent } from "./detents";

// From 0.4 to 359.6 the turn is -0.8 and ends at -0.4, so 0 is met. From 65 to 25, 60 and 30 are
// equally strong, and 60 comes first.
test.each([
  ["a minor mark", 8.7, 12.3, false, { deg: 10, tier: "minor" }],
  ["the strongest of several", 25, 95, false, { deg: 90, tier: "cardinal" }],
  ["30 rather than 40", 28, 42, false, { deg: 30, tier: "major" }],
  ["of equal marks the first on the way back", 65, 25, false, { deg: 60, tier: "major" }],
  ["north, turning right", 359.2, 0.6, false, { deg: 0, tier: "cardinal" }],
  ["north, turning left", 0.4, 359.6, false, { deg: 0, tier: "cardinal" }],
  ["350 from beyond north", 2, 349.5, true, { deg: 0, tier: "cardinal" }],
  ["a mark that the turn ends on", 9.5, 10, false, { deg: 10, tier: "minor" }],
  ["a second degree on a fine dial", 41.3, 42.6, true, { deg: 42, tier: "ultraMinor" }],
  ["a second degree on a plain dial", 41.3, 42.6, false, null],
  ["nothing while it rests", 30, 30.0005, true, null],
])("a turn crosses %s", (_, fromDeg, toDeg, withUltraMinor, detent) => {
  expect(crossedDetent(fromDeg, toDeg, withUltraMinor)).toEqual(detent);
});
