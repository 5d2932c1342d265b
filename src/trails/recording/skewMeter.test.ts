/*
 * Feeds a skew meter pairs of times, when a fix was taken and when it came by the phone's clock,
 * and compares its answers: how far the phone is ahead, or `null` while that is unknown.
 */
import { expect, test } from "vitest";
import { createSkewMeter } from "./skewMeter";

const HOUR_MS = 3_600_000;

/** Fixes as the times at which they were taken and delivered, in seconds of one clock. */
test.each<[string, aheadMs: number, fixes: [taken: number, came: number][], (number | null)[]]>([
  [
    "equal clocks",
    0,
    [
      [0, 1],
      [7, 8],
      [14, 15],
    ],
    [null, 0, 0],
  ],
  [
    "a phone that is ahead, and fixes with another delay each",
    HOUR_MS,
    [
      [0, 0],
      [7, 7],
      [14, 15],
    ],
    [null, HOUR_MS, HOUR_MS],
  ],
  [
    "a phone that is behind",
    -HOUR_MS,
    [
      [0, 0],
      [7, 7],
    ],
    [null, -HOUR_MS],
  ],
  [
    "an old fix before the first new one",
    0,
    [
      [-300, 0],
      [1, 1],
      [8, 8],
    ],
    [null, null, 0],
  ],
  [
    "delayed fixes",
    0,
    [
      [0, 600],
      [1, 600],
      [2, 600.1],
      [605, 605],
    ],
    [null, null, null, null],
  ],
])("%s", (_, aheadMs, fixes, expected) => {
  const skew = createSkewMeter();
  // In the last case the first three fixes lag by about 600 s alike, but they came almost together
  // though taken seconds apart, so their agreement proves nothing.
  const answers = fixes.map(([taken, came]) => skew(taken * 1000, came * 1000 + aheadMs));
  expect(answers).toEqual(expected);
});
