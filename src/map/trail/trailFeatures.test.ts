/*
 * Checks how a trail is split into pieces, using generated walks whose single points can be
 * overridden. The pieces must together give the line that smoothing the whole trail gives,
 * unchanged ones must be reused, and gaps or inaccurate points must become dashed runs.
 */
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { TRAIL_DRAWN_CURVE, TRAIL_RECORDED_CURVE } from "@/geo/trail/trailConstants";
import { multiLineFeature } from "@/geo/trail/trailSmoothing";
import type { TrailPoint } from "@/geo/types";
import type { Trail } from "@/store/types";
import { trailCurve, trailFeatures, type TrailPiece } from "./trailFeatures";

/** A winding trail with a point every 5 s. */
function walk(count: number, fields: (i: number) => Partial<TrailPoint> = () => ({})): Trail {
  const points = Array.from({ length: count }, (_, i) => {
    const at = destinationPoint(47, 8 + i * 1e-4, i * 70, 4);
    return { ...at, t: i * 5000, accuracy: 5, ...fields(i) };
  });
  return { pinId: "a", points, startedAt: 0, endedAt: 5000 * count, intervalM: 10 };
}

const piecesOf = (trail: Trail, before?: TrailPiece[]) =>
  trailFeatures(trail.points, trail.intervalM, trailCurve(trail), before);
const ends = (pieces: TrailPiece[]) => pieces.map(({ from, to, dashed }) => [from, to, dashed]);

test.each([
  ["recorded", TRAIL_RECORDED_CURVE, {}],
  ["drawn", TRAIL_DRAWN_CURVE, { drawn: true as const }],
])("the pieces of a %s trail are its smoothed line", (_, curve, fields) => {
  const trail = { ...walk(50), ...fields };
  // Smoothed in one go for comparison. The 50 points make four pieces with cuts at 15.5, 31.5 and
  // 47.5; only missing vertices count, since the cuts add some of their own.
  const [whole] = multiLineFeature([trail.points], curve)!.geometry.coordinates;
  const drawn = piecesOf(trail).flatMap(({ line }) => line);
  const misses = whole!.filter(
    ([lng, lat]) =>
      !drawn.some(({ latitude, longitude }) => Math.hypot(latitude - lat, longitude - lng) < 1e-7),
  );
  expect(misses).toEqual([]);
});

test("a growing trail keeps all pieces but the last", () => {
  const trail = walk(5000);
  // `slice` keeps the point objects, and reuse depends on their identity.
  const before = piecesOf({ ...trail, points: trail.points.slice(0, -1) });
  const after = piecesOf(trail, before);
  // Compares by identity. Point 4999 extends the last piece, which starts at 4991.5; a point 4992
  // would have changed two pieces, as it also completes the one before.
  const changed = after.filter((piece) => !before.includes(piece));
  expect(changed).toHaveLength(1);
  expect(JSON.stringify(changed[0]!.feature).length).toBeLessThan(6000);
});

test.each([
  [
    "points with an accuracy of 15 m are solid",
    (i: number) => ({ accuracy: i === 4 ? 15 : 5 }),
    [[0, 7, false]],
  ],
  [
    "legs of an inaccurate point are dashed",
    (i: number) => ({ accuracy: i === 4 ? 16 : 5 }),
    [
      [0, 3, false],
      [5, 7, false],
      [3, 5, true],
    ],
  ],
  [
    "a signal gap is dashed",
    (i: number) => (i > 3 ? { latitude: 47.01, t: i * 5000 + 30_000 } : {}),
    [
      [0, 3, false],
      [4, 7, false],
      [3, 4, true],
    ],
  ],
])("%s", (_, fields, expected) => {
  // Indexes 0 to 7 lie before the first cut at 15.5, so each run is one piece. Solid runs come
  // first, whatever their place on the trail.
  expect(ends(piecesOf(walk(8, fields)))).toEqual(expected);
});

test("a single point has no line", () => {
  // Its run starts and ends at index 0, and runs without length are dropped.
  expect(piecesOf(walk(1))).toEqual([]);
});
