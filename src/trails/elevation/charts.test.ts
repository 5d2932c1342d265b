/*
 * Checks the calculations behind the elevation charts on small made-up trails: axis, curve between
 * samples, columns and totals, shared scale and difficulty. `profile` supplies the ground and
 * `walk` the timed positions, with round distances so that expected values can be worked out by
 * hand.
 */
import { describe, expect, test } from "vitest";
import type { TrailElevation, TrailPoint } from "@/geo/types";
import { altitudeAtDistance } from "./altitudeCurve";
import { chooseAxis } from "./chartAxis";
import { sharedYRanges } from "./chartRange";
import { gainLoss } from "./gainLoss";
import { routeDifficulty } from "./routeDifficulty";
import { buildBarometerChart, buildTerrainChart } from "./trailCharts";

/**
 * Samples are 30 m apart unless a given `lengthM` makes the last interval shorter or longer.
 */
const profile = (altitudesM: number[], lengthM = (altitudesM.length - 1) * 30): TrailElevation => ({
  spacingM: 30,
  lengthM,
  provider: "test",
  fetchedAt: 0,
  altitudesM,
});
/** One point for each time, 100 m apart. */
const walk = (...times: number[]): TrailPoint[] =>
  times.map((t, i) => ({ latitude: (i * 100) / 111_195, longitude: 0, t, accuracy: 5 }));

// In the third case one step of three runs back, a share of 0.33 and above the limit of 0.25. The
// drawn trail fails earlier, since its last time isn't later than its first.
test.each([
  ["a recorded trail has a time axis", walk(0, 60, 120), false, "time"],
  ["a drawn trail has a distance axis", walk(0, 0, 0), false, "distance"],
  ["times that run back are unusable", walk(0, 60, 50, 120), false, "distance"],
  ["a distance axis can be forced", walk(0, 60), true, "distance"],
])("%s", (_, points, forced, kind) => {
  expect(chooseAxis(points, forced).kind).toBe(kind);
});

// With a threshold of 1.5 m, the 1 m bump from 4 to 5 adds nothing: 10 down to 0 is a loss of 10,
// then 0 up to 20 a gain of 20.
test.each([
  [[0, 5, 3, 8], 0, 10, 2],
  [[0, 1, 0, 1.4, 0.2], 1.5, 0, 0],
  [[10, 4, 5, 0, 20], 1.5, 20, 10],
  [[], 0, 0, 0],
])("heights of %j with a threshold of %s m", (heights, threshold, gainM, lossM) => {
  expect(gainLoss(heights, threshold)).toEqual({ gainM, lossM });
});

describe("the terrain", () => {
  test("has no peaks between its samples, and level ground stays level", () => {
    // The samples lie at 0, 30, 60, 90 and 110 m, so the last interval is only 20 m long. Index 45
    // falls between the two heights of 50.
    const steps = profile([0, 50, 50, 100, 20], 110);
    const heights = Array.from({ length: 111 }, (_, m) => altitudeAtDistance(steps, m));
    expect([heights[0], heights[45], heights[90], heights[110]]).toEqual([0, 50, 100, 20]);
    expect(Math.max(...heights)).toBe(100);
    expect(Math.min(...heights)).toBe(0);
  });

  test("follows the user's position over time", () => {
    // A long rest half-way: half of the chart shows that one height.
    const points = walk(0, 100, 1100, 1200);
    const ramp = profile([0, 30, 60, 90, 120, 150, 180, 210, 240, 270, 300]);
    // The 13 columns are 100 time units apart. At 600 the position is half-way between the points
    // at 100 m and 200 m, and the ramp rises 1 m per metre, hence 150.
    const chart = buildTerrainChart(ramp, points, chooseAxis(points, false), 13)!;
    expect(chart.columns.map((height) => Math.round(height!))).toEqual([
      0, 100, 110, 120, 130, 140, 150, 160, 170, 180, 190, 200, 300,
    ]);
    expect(chart).toMatchObject({ gainM: 300, lossM: 0 });
  });
});

test("the barometer counts storeys on a short trail, and leaves gaps without samples", () => {
  const samples = [0, 2, 4, 50, 52].map((s, i) => ({ t: s * 1000, hPa: 1000 + i * 0.2 }));
  const axis = { kind: "time", startT: 0, endT: 52_000 } as const;
  const chart = buildBarometerChart(samples, axis, 5, 3)!;
  // The columns stand at 0, 13, 26, 39 and 52 s. The inner three fall between the samples at 4 s
  // and 50 s, at least 9 s from either.
  expect(chart.columns.map((height) => height === null)).toEqual([false, true, true, true, false]);
  expect(chart).toMatchObject({ floors: 2, gainM: 0, netM: expect.closeTo(6.74, 1) });
  const slow = samples.map(({ t, hPa }) => ({ t: t * 20, hPa }));
  expect(buildBarometerChart(slow, { ...axis, endT: 1_040_000 }, 5, 3)!.floors).toBeNull();
  expect(buildBarometerChart(samples, { kind: "distance", lengthM: 9 }, 5, 3)).toBeNull();
});

test("charts shown together share one scale, and a level path stays flat", () => {
  const range = { min: 100, max: 101 };
  // The widest span, 20 m, applies to both ranges, so the first becomes its middle of 100.5 plus
  // and minus 10. The null keeps its place.
  expect(sharedYRanges([range, null, { min: 50, max: 70 }])).toEqual([
    { min: 90.5, max: 110.5 },
    null,
    { min: 50, max: 70 },
  ]);
  // Alone, the 1 m span is widened to the minimum of 6 m.
  expect(sharedYRanges([range])).toEqual([{ min: 97.5, max: 103.5 }]);
});

test.each([
  ["walking", 20, 2000, "easy"],
  ["walking", 150, 10_000, "moderate"],
  ["walking", 300, 10_000, "hard"],
  ["cycling", 300, 10_000, "moderate"],
  ["driving", 300, 10_000, null],
  ["walking", 10, 0, null],
] as const)("%s up %s m over %s m is %s", (mode, gainM, lengthM, difficulty) => {
  expect(routeDifficulty(mode, gainM, lengthM)).toBe(difficulty);
});

// Steepness alone doesn't decide: 100 m over 200 m is steeper than over 400 m, yet rates easier.
test.each([
  [170, 400, "hard"],
  [100, 400, "moderate"],
  [100, 200, "easy"],
  [20, 400, "easy"],
])("a ride with a climb of %s m in %s m is %s", (climbM, runM, difficulty) => {
  // Spacing equal to the length leaves a single interval, a straight slope between two samples.
  const slope = { ...profile([0, climbM], runM), spacingM: runM };
  expect(routeDifficulty("cycling", climbM, runM, slope)).toBe(difficulty);
});
