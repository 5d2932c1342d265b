/*
 * Checks the calculations behind the progress indicators: GPS grades, the joint between spinner
 * sweeps and the time left of a countdown.
 */
import { expect, test } from "vitest";
import { gpsQuality } from "./gpsQuality";
import { remainingTime } from "./remainingTime";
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

// On a circle of 100, the first sweep ends with its arc starting at 100 - 85 = 15. The next anchor
// is 30, and less the shortest arc of 15 the start is 15 again.
test("each sweep of the spinner begins where the last one ended", () => {
  const end = spinnerArc(100, 2, 100);
  const begin = spinnerArc(100, 0, nextAnchor(100, 100));
  expect(begin.arcLength).toBeCloseTo(15);
  expect((begin.arcStart + 100) % 100).toBeCloseTo((end.arcStart + 100) % 100);
});

// Past the end the time stays at 0 instead of going negative, and a duration of 0 gives the
// fraction 0 rather than 0 / 0.
test.each([
  [8000, 0, { ms: 8000, fraction: 1 }],
  [8000, 6000, { ms: 2000, fraction: 0.25 }],
  [8000, 9000, { ms: 0, fraction: 0 }],
  [0, 0, { ms: 0, fraction: 0 }],
])("of %d ms, %d ms after their start, remains %o", (durationMs, agoMs, remaining) => {
  expect(remainingTime(1000, durationMs, 1000 + agoMs)).toEqual(remaining);
});
