import { wrapLongitude } from "@/geo/geodesy";
import type { LatLng, UnitSystem } from "@/geo/types";
import { FILTERABLE_SIZES, FILTERABLE_TYPES } from "@/geocaching/model/kinds";
import type { GeocacheQuery } from "@/geocaching/service/listings";
import type { GeocacheSearchPrefs } from "@/store/types";
import { nearestRadiusStepIndex, radiusStepToKm } from "./radius";

/**
 * The form's filters as a query, rounded to what the form shows: hidden filters would be confusing.
 */
export function queryAround(
  { latitude, longitude }: LatLng,
  { radiusKm, types, sizes, difficultyMax, terrainMax }: GeocacheSearchPrefs,
  system: UnitSystem,
): GeocacheQuery {
  return {
    center: { latitude, longitude: wrapLongitude(longitude) },
    radiusKm: radiusStepToKm(nearestRadiusStepIndex(radiusKm, system), system),
    types: FILTERABLE_TYPES.filter((type) => types.includes(type)),
    sizes: FILTERABLE_SIZES.filter((size) => sizes.includes(size)),
    difficultyMax,
    terrainMax,
  };
}
