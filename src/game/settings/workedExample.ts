import { scoredBearing } from "@/game/bearings";
import { nearestCardinalKey } from "@/geo/bearings";
import { getDistance } from "@/geo/geodesy";
import { angularError, getBucket } from "@/rules/guessScoring";
import type { BearingModel } from "@/rules/types";

/** From New York to Tokyo the two models differ by a wide angle. */
export const EXAMPLE = {
  origin: { latitude: 40.7128, longitude: -74.006 },
  targetLatitude: 35.6762,
  targetLongitude: 139.6503,
  guessBearing: 263,
} as const;

/** Result of the example with a model. */
export function scoreExample(model: BearingModel) {
  const { origin, targetLatitude, targetLongitude } = EXAMPLE;
  const path = [origin.latitude, origin.longitude, targetLatitude, targetLongitude] as const;
  const actualBearing = scoredBearing(model, ...path);
  const errorDeg = angularError(EXAMPLE.guessBearing, actualBearing);
  return {
    actualBearing,
    distanceMeters: getDistance(...path),
    errorDeg,
    bucket: getBucket(errorDeg),
    cardinal: nearestCardinalKey(actualBearing) ?? "n",
  };
}
