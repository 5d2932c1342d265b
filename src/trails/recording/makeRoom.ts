import { TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS } from "@/geo/trailConstants";
import { isSignalGap } from "@/geo/trailRuns";
import { filterTrailSpikes } from "@/geo/trailSpikes";
import type { TrailPoint } from "@/geo/types";
import { thinTrail } from "@/trails/thinTrail";

/** Some 40 km on foot. */
const TRAIL_BUFFER_MAX_POINTS = 5000;
/** The newest part stays as it was walked. */
const EXACT_POINTS = 1000;
const THINNED_POINTS = 2000;

/** A recording never ends by itself: the older part of a long line is thinned as it grows. */
export function makeRoom(points: TrailPoint[], intervalM: number): TrailPoint[] {
  if (points.length < TRAIL_BUFFER_MAX_POINTS) return points;
  // A spike would be the last thing to be thinned away.
  const older = filterTrailSpikes(points.slice(0, -EXACT_POINTS), intervalM);
  const isGapBefore = (i: number) =>
    isSignalGap(older[i - 1]!, older[i]!, intervalM, TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS);
  const work = thinTrail(older, THINNED_POINTS, isGapBefore);
  let step = work.next();
  while (!step.done) step = work.next();
  return [...step.value, ...points.slice(-EXACT_POINTS)];
}
