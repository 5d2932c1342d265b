import { TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS } from "@/geo/trail/trailConstants";
import { isSignalGap } from "@/geo/trail/trailRuns";
import { filterTrailSpikes } from "@/geo/trail/trailSpikes";
import type { TrailPoint } from "@/geo/types";
import { thinTrail } from "@/trails/thinTrail";

/** About 40 km on foot. */
const TRAIL_BUFFER_MAX_POINTS = 5000;
/** The newest points are never thinned. */
const EXACT_POINTS = 1000;
const THINNED_POINTS = 2000;

/** Thins the older part of a long recording, which then never has to end. */
export function makeRoom(points: TrailPoint[], intervalM: number): TrailPoint[] {
  if (points.length < TRAIL_BUFFER_MAX_POINTS) return points;
  const exact = points.slice(-EXACT_POINTS);
  // The filter judges a point by the next one, so it gets one more than is thinned.
  const older = filterTrailSpikes(points.slice(0, 1 - EXACT_POINTS), intervalM).filter(
    (point) => point !== exact[0],
  );
  const isGapBefore = (i: number) =>
    isSignalGap(older[i - 1]!, older[i]!, intervalM, TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS);
  const work = thinTrail(older, THINNED_POINTS, isGapBefore);
  let step = work.next();
  while (!step.done) step = work.next();
  // Also where it is false, `gap` tells the spike filter to leave a point alone.
  const thinned = step.value.map((point) => ({ ...point, gap: point.gap ?? false }));
  return [...thinned, ...exact];
}
