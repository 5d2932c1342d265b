/*
 * Measures each step between neighbouring points of a trail and gives it a verdict, to help find
 * gaps and jumps. `analyzeTrail` works out distance, time, speed and threshold, and `classify`
 * judges from these alone.
 */
import { distanceBetween } from "@/geo/geodesy";
import { TRAIL_GAP_MIN_INTERVALS, TRAIL_GAP_MIN_MS } from "@/geo/trail/trailConstants";
import { captureThresholdM } from "@/geo/trail/trailRuns";
import { SPIKE_MAX_SPEED_M_S } from "@/geo/trail/trailSpikes";
import type { Trail } from "@/store/types";

type SegmentVerdict = "normal" | "outage" | "teleport" | "suspicious" | "out-of-order";

/** The segment between two neighbouring points of a trail. */
export interface SegmentAnalysis {
  /** Index of its first point. */
  index: number;
  distanceM: number;
  elapsedMs: number;
  speedMS: number;
  accuracyA: number | null;
  accuracyB: number | null;
  thresholdM: number;
  touchesEndpoint: boolean;
  verdict: SegmentVerdict;
}

function classify({
  distanceM,
  elapsedMs,
  speedMS,
  thresholdM,
}: Pick<SegmentAnalysis, "distanceM" | "elapsedMs" | "speedMS" | "thresholdM">): SegmentVerdict {
  // The order of the checks matters. Negative time comes first, since its speed is set to Infinity
  // and would otherwise pass for a teleport. Short distances are normal at whatever speed.
  if (elapsedMs < 0) return "out-of-order";
  if (distanceM <= TRAIL_GAP_MIN_INTERVALS * thresholdM) return "normal";
  if (speedMS > SPIKE_MAX_SPEED_M_S) return "teleport";
  return elapsedMs < TRAIL_GAP_MIN_MS ? "suspicious" : "outage";
}

/** All segments of a trail, the longest first. */
export function analyzeTrail({
  points,
  intervalM,
}: Pick<Trail, "points" | "intervalM">): SegmentAnalysis[] {
  const segments = points.slice(1).map((b, index): SegmentAnalysis => {
    const a = points[index]!;
    const distanceM = distanceBetween(a, b);
    const elapsedMs = b.t - a.t;
    // Two points with the same time count as infinitely fast, which avoids a division by zero and
    // makes a long step between them a teleport.
    const speedMS = elapsedMs > 0 ? distanceM / (elapsedMs / 1000) : Infinity;
    const thresholdM = captureThresholdM(intervalM, a.accuracy, b.accuracy);
    return {
      index,
      distanceM,
      elapsedMs,
      speedMS,
      accuracyA: a.accuracy,
      accuracyB: b.accuracy,
      thresholdM,
      touchesEndpoint: index === 0 || index === points.length - 2,
      verdict: classify({ distanceM, elapsedMs, speedMS, thresholdM }),
    };
  });
  // Sorting loses the order along the trail; `index` keeps each segment's place in it.
  return segments.sort((a, b) => b.distanceM - a.distanceM);
}
