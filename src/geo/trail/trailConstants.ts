import type { CurveOptions } from "./trailSmoothing";

/** Fixes with a worse accuracy are coarse, and are recorded only after a pause. */
export const TRAIL_ACCURACY_GATE_M = 50;

/** An origin at least this accurate is settled. Also the upper limit of an accuracy in `captureThresholdM`. */
export const TRAIL_ORIGIN_ACCURACY_GATE_M = 10;
export const TRAIL_ORIGIN_SETTLE_TIMEOUT_MS = 20_000;

export const TRAIL_SIGNAL_WARNING_M = 20;
/** Added to the settle timeout before the warning about a weak signal. */
export const TRAIL_SIGNAL_VERDICT_GRACE_MS = 5000;

/** Smaller accuracy circles are not drawn. */
export const ACCURACY_CIRCLE_MIN_M = 7;

/** A hop is a signal gap when it took this long and is longer than this many capture thresholds. */
export const TRAIL_GAP_MIN_MS = 30_000;
export const TRAIL_GAP_MIN_INTERVALS = 10;
/** An interrupted recording has lost positions if it has no point for this long. */
export const TRAIL_LOST_MIN_MS = 5 * 60_000;
/** Hops from or to a point with a worse accuracy are dashed. */
export const TRAIL_LOW_CONFIDENCE_M = 15;
/** Closer to the trail than this, no line is drawn from the user to it. */
export const TRAIL_JOIN_GAP_MIN_M = 10;

export const TRAIL_LINE_SMOOTHING = 3;
export const TRAIL_DRAWN_CORNER_M = 15;
export const TRAIL_DRAWN_MAX_PIECES_PER_LEG = 64;

export const TRAIL_RECORDED_CURVE: CurveOptions = { iterations: TRAIL_LINE_SMOOTHING };
/** Drawn segments are long. Dividing them first keeps the smoothing to the corners. */
export const TRAIL_DRAWN_CURVE: CurveOptions = {
  iterations: TRAIL_LINE_SMOOTHING,
  densifyM: TRAIL_DRAWN_CORNER_M,
  maxPiecesPerLeg: TRAIL_DRAWN_MAX_PIECES_PER_LEG,
};
