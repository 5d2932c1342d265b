import { DEG_PER_RAD } from "@/geo/geodesy";
import type { GuessConfidence } from "@/rules/types";

/** Upper limits of the bearing's uncertainty for each level. */
export const CONFIDENCE_HIGH_MAX_DEG = 8;
export const CONFIDENCE_MEDIUM_MAX_DEG = 20;

/** Avoids an infinite deviation. */
const MIN_RESULTANT = 0.0001;

/** Bearing error caused by the position's accuracy. */
export function gpsBearingSigmaDeg(accuracyM: number | null, distanceM: number): number {
  if (accuracyM === null || distanceM <= 0) return 0;
  return Math.atan(accuracyM / distanceM) * DEG_PER_RAD;
}

/** Circular standard deviation, from the length of the mean vector. */
export function circularSigmaDeg(resultant: number): number {
  const length = Math.min(1, Math.max(MIN_RESULTANT, resultant));
  return Math.sqrt(-2 * Math.log(length)) * DEG_PER_RAD;
}

/** Standard deviation of independent errors together. */
export const combineSigmaDeg = (...sigmasDeg: number[]): number => Math.hypot(...sigmasDeg);

export function confidenceFromSigma(sigmaDeg: number): GuessConfidence {
  if (sigmaDeg <= CONFIDENCE_HIGH_MAX_DEG) return "high";
  return sigmaDeg <= CONFIDENCE_MEDIUM_MAX_DEG ? "medium" : "low";
}
