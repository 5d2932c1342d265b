import { TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS } from "@/geo/trail/trailConstants";
import { isSignalGap } from "@/geo/trail/trailRuns";
import { filterTrailSpikes } from "@/geo/trail/trailSpikes";
import type { TrailPoint } from "@/geo/types";
import { runToEnd } from "@/lib/runInSlices";
import { thinTrail } from "@/trails/thinTrail";

/** A recording of this length, about 40 km on foot, is thinned. */
const TRAIL_BUFFER_MAX_POINTS = 5000;
/** The newest points are never thinned. */
const EXACT_POINTS = 1000;
const THINNED_POINTS = 2000;

/** Thins the older part of a long recording, so that it can go on without a limit. */
export function makeRoom(points: TrailPoint[], intervalM: number): TrailPoint[] {
  if (points.length < TRAIL_BUFFER_MAX_POINTS) return points;
  const exact = points.slice(-EXACT_POINTS);
  // The spike filter needs the point after the last one that is thinned.
  const older = filterTrailSpikes(points.slice(0, 1 - EXACT_POINTS), intervalM).filter(
    (point) => point !== exact[0],
  );
  const isGapBefore = (i: number) =>
    isSignalGap(older[i - 1]!, older[i]!, intervalM, TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS);
  // A point with `gap`, even if it is false, counts as thinned: the spike filter keeps it the next time.
  const thinned = runToEnd(thinTrail(older, THINNED_POINTS, isGapBefore)).map((point) => ({
    ...point,
    gap: point.gap ?? false,
  }));
  return [...thinned, ...exact];
}
