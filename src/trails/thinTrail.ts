import { TRAIL_GAP_MIN_MS } from "@/geo/trail/trailConstants";
import type { LatLng } from "@/geo/types";
import { simplifyInSteps } from "./simplifyPath";

interface TimedPoint extends LatLng {
  t: number;
  gap?: boolean;
}

/**
 * Simplifies a trail. Points then lie further apart, which would look like signal gaps; so real gaps
 * are marked on their points, and the points on both sides of a gap are kept. Yields its progress, 0 to
 * 1.
 */
export function* thinTrail<P extends TimedPoint>(
  points: readonly P[],
  maxPoints: number,
  isGapBefore: (index: number) => boolean,
): Generator<number, P[]> {
  const gaps = new Set(points.flatMap((_, i) => (i > 0 && isGapBefore(i) ? [i] : [])));
  const sides = [...gaps].flatMap((i) => [i - 1, i]);
  const kept = yield* simplifyInSteps(points, maxPoints, sides);
  return kept.map((index, i) => {
    const point = points[index]!;
    const previous = points[kept[i - 1] ?? index]!;
    // Shorter pauses never count as gaps.
    const isSlow = point.t - previous.t >= TRAIL_GAP_MIN_MS;
    return isSlow ? { ...point, gap: gaps.has(index) } : point;
  });
}
