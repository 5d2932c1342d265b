/*
 * Checks the steps from recorded fixes to map lines: the distance required between fixes, the
 * split into runs at signal gaps, the division into solid and dashed hops, and the smoothing. Most
 * cases use points on a line due north or plain letters, so that lengths and shared points can be
 * read off directly.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { TRAIL_DRAWN_CURVE, TRAIL_RECORDED_CURVE } from "./trailConstants";
import { captureThresholdM, partitionLegs, splitTrailAtGaps } from "./trailRuns";
import { chaikinSmooth, densifyPath, multiLineFeature } from "./trailSmoothing";

const north = (metres: number) => destinationPoint(47, 8, 0, metres);

// Each accuracy counts for at most 10 m, and a missing one for nothing. Two poor fixes thus give 5
// + √(10² + 10²), about 19.1 m.
test.each([
  [30, 40, 5 + Math.sqrt(200)],
  [null, 30, 15],
  [6, undefined, 11],
  [null, null, 5],
])("fixes of %s m and %s m accuracy must lie %f m apart", (a, b, threshold) => {
  expect(captureThresholdM(5, a, b)).toBeCloseTo(threshold, 9);
});

test("a trail is split at long hops that took long or lack a time", () => {
  const fix = (metres: number, t: number | null) => ({ ...north(metres), t, accuracy: 0 });
  // With accuracy 0 the limit is 10 × 10 = 100 m. The 110 m hop in 1 s is no gap, the one in
  // exactly 30 s is, and so is the last one, which has no time. The 10 m hop took 58 s but is too
  // short.
  const points = [
    fix(0, 0),
    fix(90, 1000),
    fix(200, 2000),
    fix(310, 32_000),
    fix(320, 90_000),
    fix(430, null),
  ];
  const { runs, gaps } = splitTrailAtGaps(points, 10, 10, 30_000);
  expect(runs).toEqual([points.slice(0, 3), points.slice(3, 5), points.slice(5)]);
  expect(gaps).toEqual([points.slice(2, 4), points.slice(4, 6)]);
  expect(splitTrailAtGaps([], 10, 10, 30_000)).toEqual({ runs: [], gaps: [] });
});

test("neighbouring runs of solid and dashed hops share their point", () => {
  const isDashed = (a: string, b: string) => a + b === "BC";
  expect(partitionLegs([..."ABCD"], isDashed)).toEqual({
    solid: [
      ["A", "B"],
      ["C", "D"],
    ],
    dashed: [["B", "C"]],
  });
  expect(partitionLegs(["A"], isDashed)).toEqual({ solid: [["A"]], dashed: [] });
  expect(partitionLegs([], isDashed)).toEqual({ solid: [], dashed: [] });
});

test("long segments are divided into pieces, up to a maximum number", () => {
  const leg = [north(0), north(100)];
  // 100 m in pieces of at most 15 m makes 7 pieces, hence 8 points. A limit of 4 pieces makes 5.
  expect(densifyPath(leg, 15, 64)).toHaveLength(8);
  expect(densifyPath(leg, 15, 4)).toHaveLength(5);
  expect(densifyPath(leg, 0, 64)).toEqual(leg);
  expect(densifyPath([leg[0]!, leg[0]!], 15, 64)).toHaveLength(2);
});

test("smoothing cuts corners and leaves the ends", () => {
  const corner = [
    { latitude: 0, longitude: 0 },
    { latitude: 0, longitude: 4 },
    { latitude: 4, longitude: 4 },
  ];
  expect(chaikinSmooth(corner, 1).map((p) => [p.longitude, p.latitude])).toEqual([
    [0, 0],
    [1, 0],
    [3, 0],
    [4, 1],
    [4, 3],
    [4, 4],
  ]);
  // Each round puts two points on every segment and keeps both ends: 3 points become 6, then 12,
  // then 24.
  expect(chaikinSmooth(corner, 3)).toHaveLength(24);
  expect(chaikinSmooth(corner.slice(1), 3)).toHaveLength(2);
});

test("longitudes of a map line continue past 180°", () => {
  // The run crosses 180° and returns. On the line, -179.998 becomes 180.002, and smoothing cuts
  // that corner to about 180.0018.
  const run = [179.998, 179.9995, -179.999, -179.998, 179.9995].map((longitude, i) => ({
    latitude: -17 + i / 1e4,
    longitude,
  }));
  for (const curve of [TRAIL_RECORDED_CURVE, TRAIL_DRAWN_CURVE]) {
    const [line] = multiLineFeature([[run[0]!], run], curve)!.geometry.coordinates;
    expect(line![0]).toEqual([179.998, -17]);
    expect(line!.at(-1)![0]).toBeCloseTo(179.9995, 9);
    expect(Math.max(...line!.map(([lng]) => lng))).toBeCloseTo(180.0018, 3);
    expect(Math.min(...line!.map(([lng]) => lng))).toBe(179.998);
  }
  // Runs with fewer than two points draw nothing.
  expect(multiLineFeature([[run[0]!], []], TRAIL_RECORDED_CURVE)).toBeNull();
});
