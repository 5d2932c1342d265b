/*
 * Picks the place at the smallest distance from a point on the map.
 */
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { LngLat } from "@/platform/map/types";

/** The place nearest to where the finger was. */
export function nearestTo<Place extends LatLng>(
  [longitude, latitude]: LngLat,
  places: readonly Place[],
): Place | undefined {
  const distanceM = (place: Place) => distanceBetween(place, { latitude, longitude });
  // Sorts a copy to leave the caller's list untouched; an empty list gives undefined.
  return [...places].sort((a, b) => distanceM(a) - distanceM(b))[0];
}
