import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { DirectionsRoute } from "./types";

/** Walking speed without a road. */
const OFF_ROAD_MPS = 1.1;
/** Shorter walks don't count. */
const MIN_WALK_M = 100;

/**
 * Adds the walk from the end of a route to a destination beside the roads, and on foot also the walk to
 * its start. The walk to a vehicle doesn't count, since the whole ride would seem slower.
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
