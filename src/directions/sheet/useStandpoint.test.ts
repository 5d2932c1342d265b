import { expect, test } from "vitest";
import { fromLastKnownFix } from "@/location/sharedLocation";
import { isStandpoint } from "./useStandpoint";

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

test("routes need a position", () => {
  expect(isStandpoint(null, true)).toBe(false);
});
