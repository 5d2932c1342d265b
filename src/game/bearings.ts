/*
 * Picks the rhumb line or the great circle version of bearing, length and destination. Callers
 * must use one model for all three, or a point laid off along a bearing misses its target.
 */
import { destinationPoint, getBearing, getDistance } from "@/geo/geodesy";
import { getRhumbBearing, getRhumbDistance, rhumbDestinationPoint } from "@/geo/rhumb";
import type { LatLng } from "@/geo/types";
import type { BearingModel } from "@/rules/types";

/** True bearing by the chosen model: "flat" is the rhumb line, "globe" the great circle. */
export function scoredBearing(
  model: BearingModel,
  fromLatitude: number,
  fromLongitude: number,
  toLatitude: number,
  toLongitude: number,
): number {
  const bearing = model === "flat" ? getRhumbBearing : getBearing;
  return bearing(fromLatitude, fromLongitude, toLatitude, toLongitude);
}

/**
 * Length in metres of the path on which `scoredBearing` sets out. Lengths of the two models can
 * differ for the same two places.
 */
export function pathLengthM(model: BearingModel, from: LatLng, to: LatLng): number {
  const distance = model === "flat" ? getRhumbDistance : getDistance;
  return distance(from.latitude, from.longitude, to.latitude, to.longitude);
}

export function pointAlong(
  model: BearingModel,
  from: LatLng,
  bearingDeg: number,
  distanceM: number,
): LatLng {
  const point = model === "flat" ? rhumbDestinationPoint : destinationPoint;
  return point(from.latitude, from.longitude, bearingDeg, distanceM);
}
