import { distanceBetween } from "@/geo/geodesy";
import { captureThresholdM } from "@/geo/trail/trailRuns";
import type { LatLng, TrailPoint } from "@/geo/types";
import { USER_QUANTIZE_M } from "@/location/displayedLocation";

/** A point at the user's position, which extends the line until the next point is recorded. */
export function walkedTail(
  last: TrailPoint,
  user: LatLng | null,
  userAccuracyM: number | null,
  intervalM: number,
): TrailPoint | null {
  if (!user) return null;
  const distanceM = distanceBetween(last, user);
  const dueM = captureThresholdM(intervalM, last.accuracy, userAccuracyM);
  if (distanceM <= USER_QUANTIZE_M || distanceM > dueM) return null;
  return { latitude: user.latitude, longitude: user.longitude, t: last.t, accuracy: null };
}
