import { scoredBearing } from "@/game/bearings";
import { nearestCardinalKey } from "@/geo/bearings";
import { angularError, getBucket } from "@/rules/guessScoring";
import type { BearingModel } from "@/rules/types";

/** From New York to Tokyo the two models differ by a wide angle. */
export const EXAMPLE = {
  origin: { latitude: 40.7128, longitude: -74.006 },
  target: { latitude: 35.6762, longitude: 139.6503 },
  guessBearing: 263,
} as const;

/** Result of the example with a model. */
export function scoreExample(model: BearingModel) {
  const actualBearing = scoredBearing(model, EXAMPLE.origin, EXAMPLE.target);
  const errorDeg = angularError(EXAMPLE.guessBearing, actualBearing);
  return {
    actualBearing,
    errorDeg,
    bucket: getBucket(errorDeg),
    cardinal: nearestCardinalKey(actualBearing) ?? "n",
  };
}
