import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { DirectionsRoute } from "./types";

/** Walking speed without a road. */
const OFF_ROAD_MPS = 1.1;
/** Shorter walks don't count. */
const MIN_WALK_M = 100;

/**
 * Adds the walk from the end of a route to a destination without a road, and for walking routes also the
 * walk to the start. Rides leave that out: their average speed is computed from these figures, and would be
 * too low.
 */
export function withOffRoadWalk(route: DirectionsRoute, from: LatLng, to: LatLng): DirectionsRoute {
  const { mode, points, distanceM, durationS, typicalDurationS } = route;
  const toStartM = mode === "walking" ? distanceBetween(from, points[0]!) : 0;
  const walkM = toStartM + distanceBetween(points.at(-1)!, to);
  if (walkM <= MIN_WALK_M) return route;
  const walkS = walkM / OFF_ROAD_MPS;
  return {
    ...route,
    distanceM: distanceM + walkM,
    durationS: durationS + walkS,
    typicalDurationS: typicalDurationS && typicalDurationS + walkS,
  };
}
