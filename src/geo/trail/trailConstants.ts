import type { CurveOptions } from "./trailSmoothing";

/** A fix coarser than this makes no trail point. */
export const TRAIL_ACCURACY_GATE_M = 50;

/** An origin at least this accurate is settled; also the most that one accuracy adds to the capture distance. */
export const TRAIL_ORIGIN_ACCURACY_GATE_M = 10;
export const TRAIL_ORIGIN_SETTLE_TIMEOUT_MS = 20_000;

export const TRAIL_SIGNAL_WARNING_M = 20;
/** Added to the settling time before the signal is called weak. */
export const TRAIL_SIGNAL_VERDICT_GRACE_MS = 5000;

/** Accuracy circles this small or smaller would only clutter the map. */
export const ACCURACY_CIRCLE_MIN_M = 7;

/** A hop is a signal gap when it took this long and exceeds this many capture distances. */
export const TRAIL_GAP_MIN_MS = 30_000;
export const TRAIL_GAP_MIN_INTERVALS = 10;
/** Hops that touch a coarser point are drawn dashed. */
export const TRAIL_LOW_CONFIDENCE_M = 15;
/** Nearer than this, the user counts as on the trail and no joining line is drawn. */
export const TRAIL_JOIN_GAP_MIN_M = 10;

export const TRAIL_START_GLYPH = "location-dot";
export const TRAIL_END_GLYPH = "flag";
export const TRAIL_START_ANCHOR = "bottom";
export const TRAIL_END_ANCHOR = "bottom-left";
export const TRAIL_MARKER_SIZE = 26;

export const TRAIL_LINE_WIDTH = 4;
const TRAIL_LINE_SMOOTHING = 3;
const TRAIL_DRAWN_CORNER_M = 15;
const TRAIL_DRAWN_MAX_PIECES_PER_LEG = 64;

export const TRAIL_RECORDED_CURVE: CurveOptions = { iterations: TRAIL_LINE_SMOOTHING };
/** Drawn legs are long: cut into pieces first, so that only the corners turn round. */
export const TRAIL_DRAWN_CURVE: CurveOptions = {
  iterations: TRAIL_LINE_SMOOTHING,
  densifyM: TRAIL_DRAWN_CORNER_M,
  maxPiecesPerLeg: TRAIL_DRAWN_MAX_PIECES_PER_LEG,
};
