import { isCoarse, isPrecise, isRough } from "@/geo/accuracy";
import { distanceBetween } from "@/geo/geodesy";
import { TRAIL_LOST_MIN_MS, TRAIL_ORIGIN_SETTLE_TIMEOUT_MS } from "@/geo/trail/trailConstants";
import { captureThresholdM } from "@/geo/trail/trailRuns";
import type { TrailPoint } from "@/geo/types";
import type { LocationFix } from "@/platform/location/types";

/** Coarse fixes are dropped until this long after the last point. */
const TRAIL_COARSE_FIX_WINDOW_MS = 30_000;
/** Without a new point for longer than this, the user probably rests. */
const REST_MIN_MS = 120_000;
/**
 * A rough fix, and any fix after a rest, counts only if it is farther from the last point than this multiple of its
 * accuracy: indoors, fixes jump about while the phone lies still.
 */
const JUMPY_FIX_MIN_DISTANCE = 3;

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

/**
 * The first point is the first precise fix or, after the timeout, the latest usable one. Returns the given capture if
 * nothing changes.
 */
function settleOrigin(capture: Capture, point: TrailPoint, isTimedOut: boolean): Capture {
  if (isCoarse(point.accuracy) && !isTimedOut) return capture;
  if (isPrecise(point.accuracy)) return { points: [point], provisional: false };
  return isTimedOut
    ? { points: [capture.points.at(-1) ?? point], provisional: false }
    : { points: [point], provisional: true };
}

const isSoonAfter = (last: TrailPoint, point: TrailPoint) =>
  point.t - last.t <= TRAIL_COARSE_FIX_WINDOW_MS;

/** Whether a point replaces the last one, since it shows better where the user was. */
function isCorrection(
  points: readonly TrailPoint[],
  point: TrailPoint,
  mayHaveLeft: boolean,
): boolean {
  const last = points.at(-1)!;
  const isLastCoarse = isCoarse(last.accuracy);
  if (isLastCoarse && !isCoarse(point.accuracy) && isSoonAfter(last, point)) return true;
  // Until there is a second point, any more accurate fix can correct the first one.
  if (points.length > 1 || last.accuracy === null || point.accuracy === null) return false;
  if (point.accuracy >= last.accuracy) return false;
  const isSamePlace = distanceBetween(last, point) < last.accuracy;
  return isSamePlace || (isLastCoarse && !mayHaveLeft);
}

/** Whether a point continues the line: it is far enough from the last one, and not a coarse fix soon after it. */
function isStep(last: TrailPoint, point: TrailPoint, intervalM: number): boolean {
  const { accuracy } = point;
  const distanceM = distanceBetween(last, point);
  if (distanceM < captureThresholdM(intervalM, last.accuracy, accuracy)) return false;
  if (isCoarse(accuracy) && isSoonAfter(last, point)) return false;
  const mayJump = isRough(accuracy) || point.t - last.t > REST_MIN_MS;
  return !mayJump || distanceM > JUMPY_FIX_MIN_DISTANCE * (accuracy ?? 0);
}

/** Adds a point or replaces the last one with it. Returns the given capture if nothing changes. */
function addPoint(
  capture: Capture,
  point: TrailPoint,
  intervalM: number,
  mayHaveLeft: boolean,
): Capture {
  const { points } = capture;
  const last = points.at(-1)!;
  if (isCorrection(points, point, mayHaveLeft)) {
    // `last` may be marked as `resumed`, which stays.
    return { points: [...points.slice(0, -1), { ...last, ...point }], provisional: false };
  }
  if (!isStep(last, point, intervalM)) return capture;
  return { points: [...points, point], provisional: false };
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
