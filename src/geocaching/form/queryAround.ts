/*
 * Builds the query for a point and the saved filters: the longitude is wrapped into range, the
 * radius is capped at what the caller allows, and the ratings start at their minimum because the
 * form sets just the upper ends.
 */
import { wrapLongitude } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { RESULTS_PER_PAGE } from "@/geocaching/model/GeocacheProvider";
import { DT_MIN, FILTERABLE_SIZES, FILTERABLE_TYPES } from "@/geocaching/model/kinds";
import type { GeocacheQuery } from "@/geocaching/query/createCacheSearch";
import type { GeocacheSearchPrefs } from "@/store/types";

/** The search for the form's values, without filters that the form can't show. */
export function queryAround(
  { latitude, longitude }: LatLng,
  prefs: GeocacheSearchPrefs,
  maxRadiusKm: number,
): GeocacheQuery {
  // Filtering the constant lists instead of the saved ones gives a fixed order without repeats.
  // Saved sizes of just "unknown" become an empty list.
  return {
    center: { latitude, longitude: wrapLongitude(longitude) },
    radiusKm: Math.min(prefs.radiusKm, maxRadiusKm),
    options: {
      types: FILTERABLE_TYPES.filter((type) => prefs.types.includes(type)),
      sizes: FILTERABLE_SIZES.filter((size) => prefs.sizes.includes(size)),
      difficultyMin: DT_MIN,
      difficultyMax: prefs.difficultyMax,
      terrainMin: DT_MIN,
      terrainMax: prefs.terrainMax,
      excludeFound: prefs.excludeFound,
      limit: RESULTS_PER_PAGE,
    },
  };
}
