/*
 * Tests how incoming fixes become the points of a recording, and how a long recording is thinned.
 * Places are given in metres north of a start and times in seconds after it, and results are
 * turned back into whole metres, so that a row of a table reads like a short walk.
 */
import { describe, expect, test } from "vitest";
import { distanceBetween } from "@/geo/geodesy";
import { trailLengthM } from "@/geo/trail/trailPath";
import { filterTrailSpikes } from "@/geo/trail/trailSpikes";
import type { TrailPoint } from "@/geo/types";
import type { LocationFix } from "@/platform/location/types";
import { type Capture, captureFixes } from "./captureFixes";
import { makeRoom } from "./makeRoom";

const START = 1_000_000_000;
/**
 * Degrees per metre, so 900 m become about 0.0081°. It serves for longitude too, which works
 * because the places lie close to the equator.
 */
const M = 1 / 111_195;

/** A fix so many metres north of the start, so many seconds after it. */
const fix = (northM: number, accuracy: number | null, seconds: number): LocationFix => ({
  coords: { latitude: northM * M, longitude: 0, accuracy },
  timestamp: START + seconds * 1000,
});
const point = (northM: number, accuracy: number | null, seconds: number): TrailPoint => ({
  latitude: northM * M,
  longitude: 0,
  accuracy,
  t: START + seconds * 1000,
});
/**
 * Gives the places in metres and the provisional flag. Null, for a capture that changes nothing,
 * is passed through.
 */
const shown = (capture: Capture | null) =>
  capture && [capture.points.map(({ latitude }) => Math.round(latitude / M)), capture.provisional];

/**
 * Unless told otherwise, the clock stands at the time of the last fix, as if that had just
 * arrived.
 */
function capture(
  points: TrailPoint[],
  provisional: boolean,
  fixes: LocationFix[],
  nowSeconds = (fixes.at(-1)!.timestamp - START) / 1000,
  isInterrupted = false,
) {
  const recording = { points, provisional, startedAt: START, intervalM: 3, isInterrupted };
  return shown(captureFixes(recording, fixes, START + nowSeconds * 1000));
}

describe("the first point", () => {
  // The fixes at 19 s and 21 s lie on either side of the settling timeout: the coarse one is
  // dropped before it and ends the provisional state after it.
  const current = [point(0, 15, 1)];
  test.each([
    ["a precise fix settles it", [], [fix(5, 8, 1)], [[5], false]],
    ["until then it is the latest usable fix", current, [fix(5, 30, 2)], [[5], true]],
    ["a coarse fix is dropped", current, [fix(5, 60, 19)], null],
    ["after the timeout the current one is kept", current, [fix(5, 70, 21)], [[0], false]],
    ["after the timeout any fix will do", [], [fix(5, 70, 21)], [[5], false]],
    [
      "later fixes of the same batch extend the line",
      current,
      [fix(5, 8, 2), fix(30, 8, 12)],
      [[5, 30], false],
    ],
  ])("%s", (_, points, fixes, expected) => {
    expect(capture(points, true, fixes)).toEqual(expected);
  });
});

describe("the line", () => {
  const one = [point(0, 10, 0)];
  // The last point is at 40 m and 30 s, and the limits are measured from there. At 940 m the
  // distance is 900 = 3 × 300 and the fix is dropped; at 941 m it is added. Likewise 100 m is 60 =
  // 3 × 20 away and dropped, while 101 m is added. 151 s is 121 s later, just over two minutes.
  const two = [...one, point(40, 5, 30)];
  test.each([
    [
      "a more accurate fix of the same place replaces a single point",
      one,
      [fix(6, 5, 5)],
      [[6], false],
    ],
    ["a less accurate one is too close", one, [fix(6, 12, 5)], null],
    [
      "any more accurate fix replaces a coarse start",
      [point(0, 51, 0)],
      [fix(900, 40, 5)],
      [[900], false],
    ],
    ["a point is added once it is far enough away", two, [fix(52, 5, 40)], [[0, 40, 52], false]],
    ["a coarse fix soon after the last point is dropped", two, [fix(90, 60, 40)], null],
    ["a coarse fix after a long pause is added", two, [fix(90, 60, 70)], [[0, 40, 90], false]],
    ["a rough one is dropped near the last point", two, [fix(940, 300, 70)], null],
    ["farther away it is added", two, [fix(941, 300, 70)], [[0, 40, 941], false]],
    [
      "after two minutes at rest, any fix is dropped near the last point",
      two,
      [fix(100, 20, 151)],
      null,
    ],
    [
      "farther away than three times its error, it is added",
      two,
      [fix(101, 20, 151)],
      [[0, 40, 101], false],
    ],
    [
      "a better fix soon after a coarse one replaces it",
      [...two, point(900, 300, 100)],
      [fix(45, 8, 130)],
      [[0, 40, 45], false],
    ],
    [
      "after more than 30 s it is another point",
      [...two, point(900, 300, 100)],
      [fix(45, 8, 131)],
      [[0, 40, 900, 45], false],
    ],
    ["a delayed fix is dropped", two, [fix(20, 5, 20)], null],
  ])("%s", (_, points, fixes, expected) => {
    // The clock stays at 75 s for each row, so the rows differ just in their points and fixes.
    expect(capture(points, false, fixes, 75)).toEqual(expected);
  });
});

test("a point that replaces the first one after an interruption is marked like it", () => {
  const recording = { startedAt: START, intervalM: 3, provisional: false };
  const points = [point(0, 5, 0), { ...point(900, 300, 600), resumed: true as const }];
  // The fix comes 10 s after the coarse point, soon enough to replace it, and must take over its
  // `resumed` mark.
  const captured = captureFixes({ ...recording, points }, [fix(45, 8, 610)], START + 610_000);
  expect(captured?.points.at(-1)).toEqual({ ...point(45, 8, 610), resumed: true });
});

test.each([
  ["a coarse start of an interrupted recording stays where it is", 301, true, [0, 900]],
  ["a short interruption doesn't matter", 300, true, [900]],
  ["nor does a long search for satellites", 301, false, [900]],
])("%s", (_, seconds, isInterrupted, points) => {
  // The outcome must not depend on whether the start was still provisional.
  for (const provisional of [true, false]) {
    const start = [point(0, 51, 0)];
    const captured = capture(start, provisional, [fix(900, 8, seconds)], seconds, isInterrupted);
    expect(captured).toEqual([points, false]);
  }
});

test("the older part of a long walk is thinned, and only a signal gap counts as a gap", () => {
  // One point every 8 m and 7 s. From index 1000 on, the places are shifted by 900 m and the times
  // by 600 s, which makes a single signal gap of about 908 m.
  const walk = Array.from({ length: 5000 }, (_, i): TrailPoint => {
    const afterTunnel = i >= 1000;
    return {
      latitude: (i * 8 + (afterTunnel ? 900 : 0)) * M,
      longitude: Math.sin(i / 40) * 200 * M,
      accuracy: 5,
      t: START + i * 7000 + (afterTunnel ? 600_000 : 0),
    };
  });
  const shorter = makeRoom(walk, 3);
  expect(shorter.length).toBeLessThan(3100);
  // The newest 1000 points must come through unchanged.
  expect(shorter.slice(-1000)).toEqual(walk.slice(-1000));
  expect(trailLengthM(shorter) / trailLengthM(walk)).toBeGreaterThan(0.99);
  // The mark sits on the point after a gap, so it is paired with the one before. Longer steps
  // caused by thinning must not be marked.
  const gaps = shorter.flatMap((place, i) => (place.gap ? [[shorter[i - 1]!, place]] : []));
  expect(gaps.map(([a, b]) => Math.round(distanceBetween(a!, b!)))).toEqual([908]);
  // A line that is short enough is returned as the same array, not a copy.
  expect(makeRoom(shorter, 3)).toBe(shorter);
});

test("a fast drive keeps its side trips however often it is thinned", () => {
  const BACK_AT_M = 30_000;
  const SIDE_M = 5000;
  const drivenM = 150_000;
  let points: TrailPoint[] = [];
  for (let m = 0; m < drivenM; m += 20) {
    // Into a dead end and back, then on along the road.
    const sideM = Math.max(0, SIDE_M - Math.abs(m - BACK_AT_M));
    // Stands still at 25 km while the side trip lasts, from 25 to 35 km driven. At 30 km driven
    // the place is 25 km along and 5 km aside; at 40 km it is 30 km along and back on the road.
    const alongM = Math.min(m, BACK_AT_M - SIDE_M) + Math.max(0, m - BACK_AT_M - SIDE_M);
    points.push({
      latitude: alongM * M,
      longitude: sideM * M,
      accuracy: 5,
      t: START + m * 50,
    });
    // Called after each point, so the older part is thinned again and again and small losses would
    // add up.
    points = makeRoom(points, 3);
  }
  // Allows a loss of less than 150 m over the 150 km, so a cut-off side trip of 10 km would fail.
  expect(trailLengthM(filterTrailSpikes(points, 3)) / drivenM).toBeGreaterThan(0.999);
});
