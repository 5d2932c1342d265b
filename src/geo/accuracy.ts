import { TRAIL_ACCURACY_GATE_M, TRAIL_ORIGIN_ACCURACY_GATE_M } from "./trail/trailConstants";

/*
 * How good a position is, by its accuracy in metres. A position without a known accuracy is neither precise nor coarse
 * nor rough.
 */

type AccuracyM = number | null | undefined;

/** Up to 10 m, as from satellites under an open sky. */
export const isPrecise = (accuracyM: AccuracyM) =>
  accuracyM != null && accuracyM <= TRAIL_ORIGIN_ACCURACY_GATE_M;

/** Over 50 m, as from Wi-Fi or few satellites. */
export const isCoarse = (accuracyM: AccuracyM) => (accuracyM ?? 0) > TRAIL_ACCURACY_GATE_M;

/** Over 100 m, as from the mobile network; with the accuracy of `accuracyNowM`, also an old position. */
export const isRough = (accuracyM: AccuracyM) => (accuracyM ?? 0) > 100;
