import { TRAIL_GAP_MIN_MS } from "@/geo/trail/trailConstants";
import type { LatLng } from "@/geo/types";
import { simplifyPath } from "./simplifyPath";

interface TimedPoint extends LatLng {
  t: number;
  gap?: boolean;
}

/**
 * Simplifies a line. Its longer hops would look like signal gaps, so real gaps are marked on the points
 * first, and the points on both sides of a gap stay.
 */
export function* thinTrail<P extends TimedPoint>(
  points: readonly P[],
  most: number,
  isGapBefore: (index: number) => boolean,
): Generator<number, P[]> {
  const gaps = new Set(points.flatMap((_, i) => (i > 0 && isGapBefore(i) ? [i] : [])));
  const sides = [...gaps].flatMap((i) => [i - 1, i]);
  const kept = yield* simplifyPath(points, most, sides);
  return kept.map((index, i) => {
    const point = points[index]!;
    const previous = points[kept[i - 1] ?? index]!;
    // Quick hops are never gaps, and need no mark.
    const isSlow = point.t - previous.t >= TRAIL_GAP_MIN_MS;
    return isSlow ? { ...point, gap: gaps.has(index) } : point;
  });
}
