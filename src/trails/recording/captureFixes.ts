import { distanceBetween } from "@/geo/geodesy";
import {
  TRAIL_ACCURACY_GATE_M,
  TRAIL_LOST_MIN_MS,
  TRAIL_ORIGIN_ACCURACY_GATE_M,
  TRAIL_ORIGIN_SETTLE_TIMEOUT_MS,
} from "@/geo/trail/trailConstants";
import { captureThresholdM } from "@/geo/trail/trailRuns";
import type { TrailPoint } from "@/geo/types";
import { isAccurate } from "@/location/positionAge";
import type { LocationFix } from "@/platform/location/types";

/** Coarse fixes are dropped until this long after the last point. */
const TRAIL_COARSE_FIX_WINDOW_MS = 30_000;
/** Positions of the mobile network jump about at rest: they are dropped up to this multiple of their accuracy. */
const NETWORK_FIX_MIN_DISTANCE = 3;

export interface Capture {
  points: TrailPoint[];
  /** The only point so far may still be replaced by a better fix. */
  provisional: boolean;
}

interface TrailRecording extends Capture {
  startedAt: number | null;
  intervalM: number;
  /** The app was closed or suspended since the last point. */
  isInterrupted?: boolean;
}

export function toPoint({ coords, timestamp }: LocationFix, now: number): TrailPoint {
  const { latitude, longitude, accuracy } = coords;
  return { latitude, longitude, t: timestamp > 0 ? timestamp : now, accuracy: accuracy ?? null };
}

const isCoarse = ({ accuracy }: TrailPoint) =>
  accuracy !== null && accuracy > TRAIL_ACCURACY_GATE_M;

/**
 * The first point is the first accurate fix or, after the timeout, the latest usable one. Returns the given capture if
 * nothing changes.
 */
function settleOrigin(capture: Capture, point: TrailPoint, isTimedOut: boolean): Capture {
  const { accuracy } = point;
  if (isCoarse(point) && !isTimedOut) return capture;
  if (accuracy !== null && accuracy <= TRAIL_ORIGIN_ACCURACY_GATE_M) {
    return { points: [point], provisional: false };
  }
  return isTimedOut
    ? { points: [capture.points.at(-1) ?? point], provisional: false }
    : { points: [point], provisional: true };
}

/**
 * Adds a point that is far enough from the last one. A single point is replaced by a more accurate fix of the same
 * place; a coarse one by any more accurate fix, unless the user may have left the place. With several points, a coarse
 * last one is replaced by an accurate fix of the next 30 s. Returns the given capture if nothing changes.
 */
function addPoint(
  capture: Capture,
  point: TrailPoint,
  intervalM: number,
  mayHaveLeft: boolean,
): Capture {
  const { points } = capture;
  const last = points.at(-1)!;
  const distanceM = distanceBetween(last, point);
  const { accuracy } = point;
  const isSoon = point.t - last.t <= TRAIL_COARSE_FIX_WINDOW_MS;
  const isBetter = accuracy !== null && last.accuracy !== null && accuracy < last.accuracy;
  const isReplaceable = distanceM < (last.accuracy ?? 0) || (isCoarse(last) && !mayHaveLeft);
  const isStartBetter = points.length === 1 && isBetter && isReplaceable;
  if (isStartBetter || (isCoarse(last) && !isCoarse(point) && isSoon)) {
    // `last` may be marked as `resumed`, which stays.
    return { points: [...points.slice(0, -1), { ...last, ...point }], provisional: false };
  }
  if (distanceM < captureThresholdM(intervalM, last.accuracy, accuracy)) return capture;
  if (isCoarse(point) && isSoon) return capture;
  const isNoise = !isAccurate(accuracy) && distanceM <= NETWORK_FIX_MIN_DISTANCE * accuracy!;
  return isNoise ? capture : { points: [...points, point], provisional: false };
}

/** Adds a batch of fixes to a recording. Null if nothing changes. */
export function captureFixes(
  recording: TrailRecording,
  fixes: readonly LocationFix[],
  now: number,
): Capture | null {
  const { startedAt, intervalM, isInterrupted = false } = recording;
  // `abs`, since the clock may have been set back to before the start.
  const isTimedOut =
    startedAt !== null && Math.abs(now - startedAt) > TRAIL_ORIGIN_SETTLE_TIMEOUT_MS;
  let capture: Capture = recording;
  for (const fix of fixes) {
    const point = toPoint(fix, now);
    const last = capture.points.at(-1);
    if (last && point.t < last.t) continue;
    const mayHaveLeft = isInterrupted && point.t - (last?.t ?? point.t) > TRAIL_LOST_MIN_MS;
    capture =
      !last || (capture.provisional && !mayHaveLeft)
        ? settleOrigin(capture, point, isTimedOut)
        : addPoint(capture, point, intervalM, mayHaveLeft);
  }
  return capture === recording ? null : capture;
}
