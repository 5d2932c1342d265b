import { scoredBearing } from "@/game/bearings";
import { nearestCardinalKey } from "@/geo/bearings";
import { angularError, getBucket } from "@/rules/guessScoring";
import type { BearingModel } from "@/rules/types";

/** From New York, Tokyo lies almost due west on a flat map, and over the Arctic on the globe. */
export const EXAMPLE = {
  origin: { latitude: 40.7128, longitude: -74.006 },
  target: { latitude: 35.6762, longitude: 139.6503 },
  guessBearing: 263,
} as const;

/** What the example's guess comes to under a rule. */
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
