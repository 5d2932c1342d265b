import { createExpression } from "@maplibre/maplibre-gl-style-spec";
import { expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { projectOntoTrail, type TrailMatch } from "@/geo/trail/trailMatching";
import { buildPathIndex } from "@/geo/trail/trailPath";
import type { TrailEnd } from "@/geo/trail/trailProjection";
import type { Trail } from "@/store/types";
import { dataChanges } from "@/platform/map/browser/dataChanges";
import { pieceFilters, type Remainder, remainderOf } from "./remainder";
import { trailPieces } from "./trailPieces";

const LEGS = 2500;
const STEP_M = 5;

/** 12.5 km out and back over the same path, give or take what a receiver errs. */
function thereAndBack(): Trail {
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
  if (expression.result !== "success") throw new Error("unreadable");
  const feature = { type: 2 as const, properties: { piece, dashed: false } };
  return expression.value.evaluate({ zoom: 14 }, feature);
}

test.each<[TrailEnd, number]>([
  ["end", 1],
  ["start", -1],
])("on a way there and back, a walk to its %s passes the trail in order", (destination, dir) => {
  const trail = thereAndBack();
  const pieces = trailPieces(trail);
  const { points } = trail;
  const pathIndex = buildPathIndex(points);
  let previous: TrailMatch | null = null;
  let before: Remainder | null = null;
  let largest = 0;
  // Round the turning point, where both ways are nearest to each other.
  for (let step = -300; step <= 300; step++) {
    const index = LEGS + dir * step;
    const match: TrailMatch = projectOntoTrail(points, pathIndex, points[index]!, {
      destination,
      previous,
    })!;
    previous = match;
    const remainder = remainderOf(pieces, match, destination);
    if (before && step > -280) {
      expect(dir * (remainder.here - before.here)).toBeGreaterThanOrEqual(0);
      expect(Math.abs(match.index - index)).toBeLessThan(12);
      const sent = dataChanges(before.near, remainder.near);
      largest = Math.max(largest, JSON.stringify(sent).length);
    }
    before = remainder;
  }
  expect(largest).toBeLessThan(7000);

  const { solidAhead } = pieceFilters(before!.here, destination);
  const last = pieces.at(-1)!.piece;
  expect([isDrawn(solidAhead, 0), isDrawn(solidAhead, last)]).toEqual([dir < 0, dir > 0]);
});

test("a dashed stretch is passed up to the user, like any other", () => {
  const points = [0, 100, 200].map((northM, i) => ({
    ...destinationPoint(47, 8, 0, northM),
    t: i * 60_000,
    accuracy: 40,
  }));
  const trail = { pinId: "a", points, startedAt: 0, endedAt: 1, intervalM: 100 };
  const at = { index: 0, t: 0.5, point: points[0]!, crossTrackM: 0, alongM: 50 };
  const { near } = remainderOf(trailPieces(trail), at, "end");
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
