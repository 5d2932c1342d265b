/*
 * Moves a simulated user along a generated trail, passing each match on as the start of the next,
 * and checks the remainder built from it. Piece numbers must follow the direction of travel, the
 * changes for the map must stay small, and the filters must tell the way ahead from the way
 * passed. The second test measures both parts of a piece that is cut at the user.
 */
import { createExpression } from "@maplibre/maplibre-gl-style-spec";
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { TRAIL_RECORDED_CURVE } from "@/geo/trail/trailConstants";
import { projectOntoTrail, type TrailMatch } from "@/geo/trail/trailMatching";
import { buildPathIndex } from "@/geo/trail/trailPath";
import type { TrailEnd } from "@/geo/trail/trailProjection";
import { dataChanges } from "@/platform/map/browser/dataChanges";
import type { Trail } from "@/store/types";
import { pieceFilters, type Remainder, remainderOf } from "./remainder";
import { trailFeatures } from "./trailFeatures";

const LEGS = 2500;
const STEP_M = 5;

/** 12.5 km out and back over the same path, with small position errors. */
function thereAndBack(): Trail {
  // Both ways take their place from the same `outM`, so points i and 5000 - i differ only by an
  // offset of 0 to 3 m. Points 2499 and 2501, for example, both start from 12,495 m.
  const points = Array.from({ length: 2 * LEGS + 1 }, (_, i) => {
    const outM = STEP_M * (i <= LEGS ? i : 2 * LEGS - i);
    const at = destinationPoint(47, 8, 20 + 10 * Math.sin(outM / 4000), outM);
    const off = destinationPoint(at.latitude, at.longitude, i * 77, i % 4);
    return { ...off, t: i * 4000, accuracy: 5 };
  });
  return { pinId: "a", points, startedAt: 0, endedAt: 1, intervalM: STEP_M };
}

function isDrawn(filter: unknown, piece: number): boolean {
  const expression = createExpression(filter, "layers[0].filter");
  // A filter that can't be parsed must fail the test instead of counting as not drawn.
  if (expression.result !== "success") throw new Error("unreadable");
  const feature = { type: 2 as const, properties: { piece, dashed: false } };
  return expression.value.evaluate({ zoom: 14 }, feature);
}

test.each<[TrailEnd, number]>([
  ["end", 1],
  ["start", -1],
])(
  "on a trail there and back, progress towards its %s never jumps between the two ways",
  (destination, dir) => {
    const trail = thereAndBack();
    const pieces = trailFeatures(trail.points, STEP_M, TRAIL_RECORDED_CURVE);
    const { points } = trail;
    const pathIndex = buildPathIndex(points);
    let previous: TrailMatch | null = null;
    let before: Remainder | null = null;
    let largest = 0;
    // Around the turning point, where both ways are closest to each other.
    for (let step = -300; step <= 300; step++) {
      const index = LEGS + dir * step;
      const match: TrailMatch = projectOntoTrail(points, pathIndex, points[index]!, {
        destination,
        previous,
      })!;
      previous = match;
      const remainder = remainderOf(pieces, match, destination);
      // The first match has no previous one to tell the two ways apart, so steps -300 to -280 only
      // lead the matcher in.
      if (before && step > -280) {
        expect(dir * (remainder.userPiece - before.userPiece)).toBeGreaterThanOrEqual(0);
        // The same place on the other way has the index 5000 - index. At step 50 a jump would thus
        // be 100 off, far beyond this limit.
        expect(Math.abs(match.index - index)).toBeLessThan(12);
        const sent = dataChanges(before.near, remainder.near);
        largest = Math.max(largest, JSON.stringify(sent).length);
      }
      before = remainder;
    }
    expect(largest).toBeLessThan(7000);

    // Towards the end, higher piece numbers are ahead, so piece 0 is hidden and the last one
    // drawn; towards the start it is the reverse.
    const { solidAhead } = pieceFilters(before!.userPiece, destination);
    const last = pieces.at(-1)!.piece;
    expect([isDrawn(solidAhead, 0), isDrawn(solidAhead, last)]).toEqual([dir < 0, dir > 0]);
  },
);

test("a dashed piece is cut at the user", () => {
  const points = [0, 100, 200].map((northM, i) => ({
    ...destinationPoint(47, 8, 0, northM),
    t: i * 60_000,
    accuracy: 40,
  }));
  const pieces = trailFeatures(points, 100, TRAIL_RECORDED_CURVE);
  // Only `index` and `t` reach the cut: 0 + 0.5 leaves 1.5 legs of 100 m ahead and half a leg
  // behind, hence 150 and 50 below.
  const at = { index: 0, t: 0.5, point: points[0]!, crossTrackM: 0, alongM: 50 };
  const { near } = remainderOf(pieces, at, "end");
  const lengths = near.features.map(({ geometry, properties }) => {
    const line = (geometry as GeoJSON.LineString).coordinates.map(([longitude, latitude]) => ({
      latitude: latitude!,
      longitude: longitude!,
    }));
    return [properties, Math.round(buildPathIndex(line).totalM)];
  });
  expect(lengths).toEqual([
    [{ piece: 0, dashed: true }, 150],
    [{ piece: 0, dashed: true, passed: true }, 50],
  ]);
});
