import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { GeocacheQuery } from "@/geocaching/query/createCacheSearch";

/** Smallest move of the map, as a share of the searched radius, that counts as another place. */
const SEARCH_HERE_MOVE_FRACTION = 0.05;

/**
 * Whether the map was moved away from the last search. Showing a cache on the map doesn't count.
 */
export function isElsewhere(
  { center, radiusKm }: Pick<GeocacheQuery, "center" | "radiusKm">,
  focus: LatLng | null,
  mapCenter: LatLng | null,
): boolean {
  if (!mapCenter) return false;
  const reachM = radiusKm * 1000 * SEARCH_HERE_MOVE_FRACTION;
  return [center, focus ?? center].every((place) => distanceBetween(place, mapCenter) > reachM);
}
