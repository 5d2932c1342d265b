import { distanceBetween } from "@/geo/geodesy";
import { CLOCK_TOLERANCE_MS, followClock } from "@/geo/trail/trailClock";
import {
  TRAIL_ACCURACY_GATE_M,
  TRAIL_ORIGIN_ACCURACY_GATE_M,
  TRAIL_ORIGIN_SETTLE_TIMEOUT_MS,
} from "@/geo/trail/trailConstants";
import { captureThresholdM } from "@/geo/trail/trailRuns";
import type { TrailPoint } from "@/geo/types";
import type { LocationFix } from "@/platform/location/types";

/** A coarse fix becomes a point only this long after the last one. */
const TRAIL_COARSE_FIX_WINDOW_MS = 30_000;

export interface Capture {
  points: TrailPoint[];
  /** Whether a better fix may still take the place of the first point. */
  provisional: boolean;
}

interface Recording extends Capture {
  startedAt: number | null;
  intervalM: number;
}

function toPoint({ coords, timestamp }: LocationFix, now: number): TrailPoint {
  const { latitude, longitude, accuracy } = coords;
  // A time in the future comes from another clock.
  const isUsable = timestamp > 0 && timestamp <= now + CLOCK_TOLERANCE_MS;
  return { latitude, longitude, t: isUsable ? timestamp : now, accuracy: accuracy ?? null };
}

/** Sets the first point: the first accurate fix or, after the timeout, the latest usable one. */
function settleOrigin({ points }: Capture, point: TrailPoint, timeIsUp: boolean): Capture | null {
  const { accuracy } = point;
  if (accuracy !== null && accuracy > TRAIL_ACCURACY_GATE_M && !timeIsUp) return null;
  if (accuracy !== null && accuracy <= TRAIL_ORIGIN_ACCURACY_GATE_M) {
    return { points: [point], provisional: false };
  }
  return timeIsUp
    ? { points: [points.at(-1) ?? point], provisional: false }
    : { points: [point], provisional: true };
}

/** Replaces a lone point by a better fix of the same spot; else adds points at their spacing. */
function extend(points: TrailPoint[], point: TrailPoint, intervalM: number): TrailPoint[] | null {
  const last = points.at(-1)!;
  const distanceM = distanceBetween(last, point);
  const { accuracy } = point;
  const isBetter = accuracy !== null && last.accuracy !== null && accuracy < last.accuracy;
  if (points.length === 1 && isBetter && distanceM < last.accuracy!) return [point];
  if (distanceM < captureThresholdM(intervalM, last.accuracy, accuracy)) return null;
  const isCoarse = accuracy !== null && accuracy > TRAIL_ACCURACY_GATE_M;
  if (isCoarse && point.t - last.t <= TRAIL_COARSE_FIX_WINDOW_MS) return null;
  return [...points, point];
}

/** The recording with a batch of fixes; null when that changes nothing. */
export function captureFixes(
  recording: Recording,
  fixes: readonly LocationFix[],
  now: number,
): Capture | null {
  const { startedAt, intervalM } = recording;
  // Also when the clock was set back to before the start.
  const timeIsUp = startedAt !== null && Math.abs(now - startedAt) > TRAIL_ORIGIN_SETTLE_TIMEOUT_MS;
  let capture: Capture = {
    points: followClock(recording.points, now),
    provisional: recording.provisional,
  };
  let hasChanged = false;
  for (const fix of fixes) {
    let point = toPoint(fix, now);
    const last = capture.points.at(-1);
    if (last && point.t < last.t) {
      // A delayed fix would lead the line back.
      if (last.t <= now) continue;
      point = { ...point, t: last.t };
    }
    let next: Capture | null;
    if (capture.provisional || !last) next = settleOrigin(capture, point, timeIsUp);
    else {
      const points = extend(capture.points, point, intervalM);
      next = points && { points, provisional: false };
    }
    if (!next) continue;
    capture = next;
    hasChanged = true;
  }
  return hasChanged ? capture : null;
}
