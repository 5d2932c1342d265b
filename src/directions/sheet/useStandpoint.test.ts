import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { fromLastKnownFix } from "@/location/sharedLocation";
import { isElsewhere, isStandpoint } from "./useStandpoint";

const MINUTE = 60_000;

test.each([
  ["45 s old", 45_000, false, true],
  ["9 minutes old", 9 * MINUTE, false, true],
  ["11 minutes old", 11 * MINUTE, false, false],
  ["11 minutes old, after waiting for a new one", 11 * MINUTE, true, true],
])("whether routes start at a position %s", (_, ageMs, hasTimedOut, expected) => {
  const coords = { latitude: 47, longitude: 8, accuracy: 5 };
  const position = fromLastKnownFix({ coords, timestamp: Date.now() - ageMs });
  expect(isStandpoint(position, hasTimedOut)).toBe(expected);
});

test.each([
  ["a walker's next steps", 5, 20, false],
  ["a short drive", 5, 200, true],
  ["within the accuracies", 150, 200, false],
])("whether routes start anew after %s", (_, accuracy, movedM, expected) => {
  const origin = { latitude: 47, longitude: 8, accuracy };
  const now = { ...destinationPoint(47, 8, 90, movedM), accuracy };
  expect(isElsewhere(origin, now)).toBe(expected);
});

test("routes need a position", () => {
  expect(isStandpoint(null, true)).toBe(false);
});
