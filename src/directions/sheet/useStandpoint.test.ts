import { expect, test } from "vitest";
import { fromLastKnownFix } from "@/location/sharedLocation";
import { isStandpoint } from "./useStandpoint";

const MINUTE = 60_000;

test.each([
  ["45 s old", 45_000, false, true],
  ["9 minutes old", 9 * MINUTE, false, true],
  ["11 minutes old", 11 * MINUTE, false, false],
  ["11 minutes old, and no new one came", 11 * MINUTE, true, true],
])("routes start at a position %s", (_, ageMs, hasWaited, expected) => {
  const coords = { latitude: 47, longitude: 8, accuracy: 5 };
  const position = fromLastKnownFix({ coords, timestamp: Date.now() - ageMs });
  expect(isStandpoint(position, hasWaited)).toBe(expected);
});

test("without any position there is nowhere to start", () => {
  expect(isStandpoint(null, true)).toBe(false);
});
