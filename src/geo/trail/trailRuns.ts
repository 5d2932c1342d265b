import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { TRAIL_ORIGIN_ACCURACY_GATE_M } from "./trailConstants";

type Accuracy = number | null | undefined;

/** How far apart two fixes must be to be recorded as two points. */
export function captureThresholdM(baseM: number, accuracyA: Accuracy, accuracyB: Accuracy): number {
  return baseM + separationUncertaintyM(accuracyA, accuracyB);
}

function separationUncertaintyM(accuracyA: Accuracy, accuracyB: Accuracy): number {
  return Math.hypot(cappedAccuracy(accuracyA), cappedAccuracy(accuracyB));
}

function cappedAccuracy(accuracyM: Accuracy): number {
  return Math.min(accuracyM ?? 0, TRAIL_ORIGIN_ACCURACY_GATE_M);
}

interface Fix extends LatLng {
  t?: number | null;
  accuracy?: number | null;
  gap?: boolean;
}

/** Splits a trail at signal gaps; a gap is the pair of points before and after it. */
export function splitTrailAtGaps<P extends Fix>(
  points: readonly P[],
  baseM: number,
  factor: number,
  minGapMs: number,
): { runs: P[][]; gaps: [P, P][] } {
  const runs: P[][] = [];
  const gaps: [P, P][] = [];
  points.forEach((point, i) => {
    const previous = points[i - 1];
    if (previous && !isSignalGap(previous, point, baseM, factor, minGapMs)) {
      runs.at(-1)!.push(point);
      return;
    }
    if (previous) gaps.push([previous, point]);
    runs.push([point]);
  });
  return { runs, gaps };
}

/** Whether the signal was lost between two neighbouring points. */
export function isSignalGap(
  a: Fix,
  b: Fix,
  baseM: number,
  factor: number,
  minGapMs: number,
): boolean {
  if (b.gap !== undefined) return b.gap;
  const limitM = factor * captureThresholdM(baseM, a.accuracy, b.accuracy);
  if (distanceBetween(a, b) <= limitM) return false;
  return a.t == null || b.t == null || !(b.t - a.t < minGapMs);
}

/** Groups hops of the same kind into runs; neighbouring runs share the point between them. */
export function partitionLegs<P>(
  points: readonly P[],
  isDashed: (a: P, b: P) => boolean,
): { solid: P[][]; dashed: P[][] } {
  const solid: P[][] = [];
  const dashed: P[][] = [];
  if (points.length === 1) solid.push([...points]);
  let run: P[] = [];
  let runIsDashed: boolean | null = null;
  for (let i = 1; i < points.length; i++) {
    const from = points[i - 1]!;
    const to = points[i]!;
    const hopIsDashed = isDashed(from, to);
    if (hopIsDashed !== runIsDashed) {
      run = [from];
      (hopIsDashed ? dashed : solid).push(run);
      runIsDashed = hopIsDashed;
    }
    run.push(to);
  }
  return { solid, dashed };
}
