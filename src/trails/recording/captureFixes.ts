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

/** The first point is the first accurate fix or, after the timeout, the latest usable one. */
function settleOrigin({ points }: Capture, point: TrailPoint, isTimedOut: boolean): Capture | null {
  const { accuracy } = point;
  if (isCoarse(point) && !isTimedOut) return null;
  if (accuracy !== null && accuracy <= TRAIL_ORIGIN_ACCURACY_GATE_M) {
    return { points: [point], provisional: false };
  }
  return isTimedOut
    ? { points: [points.at(-1) ?? point], provisional: false }
    : { points: [point], provisional: true };
}

/**
 * Adds a point that is far enough from the last one. A single point is replaced by a more accurate fix of the same
 * place; a coarse one by any more accurate fix, unless the user may have left the place. Null if nothing changes.
 */
function addPoint(
  points: TrailPoint[],
  point: TrailPoint,
  intervalM: number,
  mayHaveLeft: boolean,
): TrailPoint[] | null {
  const last = points.at(-1)!;
  const distanceM = distanceBetween(last, point);
  const { accuracy } = point;
  const isBetter = accuracy !== null && last.accuracy !== null && accuracy < last.accuracy;
  const isReplaceable = distanceM < (last.accuracy ?? 0) || (isCoarse(last) && !mayHaveLeft);
  if (points.length === 1 && isBetter && isReplaceable) return [point];
  if (distanceM < captureThresholdM(intervalM, last.accuracy, accuracy)) return null;
  if (isCoarse(point) && point.t - last.t <= TRAIL_COARSE_FIX_WINDOW_MS) return null;
  const isNoise = !isAccurate(accuracy) && distanceM <= NETWORK_FIX_MIN_DISTANCE * accuracy!;
  return isNoise ? null : [...points, point];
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
  let capture: Capture = {
    points: recording.points,
    provisional: recording.provisional,
  };
  let hasChanged = false;
  for (const fix of fixes) {
    const point = toPoint(fix, now);
    const last = capture.points.at(-1);
    if (last && point.t < last.t) continue;
    const mayHaveLeft = isInterrupted && point.t - (last?.t ?? point.t) > TRAIL_LOST_MIN_MS;
    let next: Capture | null;
    if (!last || (capture.provisional && !mayHaveLeft)) {
      next = settleOrigin(capture, point, isTimedOut);
    } else {
      const points = addPoint(capture.points, point, intervalM, mayHaveLeft);
      next = points && { points, provisional: false };
    }
    if (!next) continue;
    capture = next;
    hasChanged = true;
  }
  return hasChanged ? capture : null;
}
