/*
 * Checks which positions may start a route, by accuracy, age and speed.
 */
import { expect, test } from "vitest";
import { fromLastKnownFix } from "@/location/sharedLocation";
import { isStandpoint } from "./useStandpoint";

// The last case fails by movement, not accuracy: 15 s at 40 m/s make 600 m, over the limit of 100
// m.
test.each([
  ["from GPS", 5, 15, 1, true],
  ["of unknown accuracy", null, 15, null, true],
  ["from the mobile network", 1500, 0, null, false],
  ["that is two minutes old", 5, 120, 0, false],
  ["that a train left 15 s ago", 5, 15, 40, false],
])("whether routes start at a position %s", (_, accuracy, ageS, speed, expected) => {
  const coords = { latitude: 47, longitude: 8, accuracy, speed };
  const position = fromLastKnownFix({ coords, timestamp: Date.now() - ageS * 1000 });
  expect(isStandpoint(position)).toBe(expected);
});
