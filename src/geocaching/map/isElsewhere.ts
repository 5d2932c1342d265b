import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { GeocacheQuery } from "@/geocaching/service/listings";

/** Of the searched radius: who has moved the map no further still looks at the same place. */
const MOVED_FRACTION = 0.05;

/**
 * Whether the map was moved to where nobody has searched yet, by the search that was made and whatever
 * the form says now. A cache that the map was asked to show is no such place.
 */
export function isElsewhere(
  { center, radiusKm }: Pick<GeocacheQuery, "center" | "radiusKm">,
  focus: LatLng | null,
  mapCenter: LatLng | null,
): boolean {
  if (!mapCenter) return false;
  const reachM = radiusKm * 1000 * MOVED_FRACTION;
  return [center, focus ?? center].every((place) => distanceBetween(place, mapCenter) > reachM);
}
