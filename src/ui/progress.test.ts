/*
 * Checks the limits between GPS grades, where 30 and 10 themselves count as the better grade, and
 * the joint between two spinner sweeps.
 */
import { expect, test } from "vitest";
import { gpsQuality } from "./gpsQuality";
import { nextAnchor, spinnerArc } from "./spinnerArc";

test("the quality of a position changes at 30 and 10 metres", () => {
  expect([null, 30.1, 30, 10.1, 10].map(gpsQuality)).toEqual([
    "none",
    "poor",
    "fair",
    "fair",
    "good",
  ]);
});

// Adding 100 before the remainder makes equal places on the circle compare equal, even for a
// negative start.
test("each sweep of the spinner begins where the last one ended", () => {
  const end = spinnerArc(100, 2, 100);
  const begin = spinnerArc(100, 0, nextAnchor(100, 100));
  expect(begin.arcLength).toBeCloseTo(15);
  expect((begin.arcStart + 100) % 100).toBeCloseTo((end.arcStart + 100) % 100);
});
