import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

/** As far as a phone goes before it tells a rally of it, unless somebody looks … */
const LEAST_M = 100;
/** … or, for somebody far away, this share of the distance. */
const LEAST_SHARE = 0.1;

/** Whether somebody has left the end of the route that leads to them, so far that it is worth another. */
export function hasMovedOn(routedTo: LatLng, member: LatLng, from: LatLng): boolean {
  const leastM = Math.max(LEAST_M, LEAST_SHARE * distanceBetween(from, member));
  return distanceBetween(routedTo, member) >= leastM;
}
