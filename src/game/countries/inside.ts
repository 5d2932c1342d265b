import { pointAlong } from "@/game/bearings";
import { destinationPoint } from "@/geo/geodesy";
import type { BearingModel } from "@/rules/types";
import type { Country } from "./types";

/** Tolerance for the simplified outlines: a border town may lie this far outside. */
const OUTLINE_TOLERANCE_M = 20_000;
const AROUND_DEG = [0, 45, 90, 135, 180, 225, 270, 315];

/** Samples along a ray, enough to hit any country in range. */
const STEPS = 240;
/** Bisection steps to locate the border. */
const BISECTIONS = 18;

/** Even-odd test with a ray due east. */
function pointInRing(latitude: number, longitude: number, ring: readonly number[]): boolean {
  let isInside = false;
  let beforeLat = ring.at(-2)!;
  let beforeLng = ring.at(-1)!;
  for (let i = 0; i < ring.length; i += 2) {
    const lat = ring[i]!;
    const lng = ring[i + 1]!;
    if (
      lat > latitude !== beforeLat > latitude &&
      longitude < ((beforeLng - lng) * (latitude - lat)) / (beforeLat - lat) + lng
    ) {
      isInside = !isInside;
    }
    beforeLat = lat;
    beforeLng = lng;
  }
  return isInside;
}

export function isInsideCountry(latitude: number, longitude: number, country: Country): boolean {
  return country.r.some((ring) => pointInRing(latitude, longitude, ring));
}

/** Whether a place lies within the tolerance of a country's outline. */
export function isBesideCountry(latitude: number, longitude: number, country: Country): boolean {
  return AROUND_DEG.some((bearingDeg) => {
    const near = destinationPoint(latitude, longitude, bearingDeg, OUTLINE_TOLERANCE_M);
    return isInsideCountry(near.latitude, near.longitude, country);
  });
}

/** Distance at which a ray first enters a country; null if it misses. */
export function rayEntryDistanceM(
  latitude: number,
  longitude: number,
  bearingDeg: number,
  farthestM: number,
  country: Country,
  model: BearingModel = "globe",
): number | null {
  const from = { latitude, longitude };
  const isInsideAt = (distanceM: number) => {
    const point = pointAlong(model, from, bearingDeg, distanceM);
    return isInsideCountry(point.latitude, point.longitude, country);
  };
  for (let step = 1; step <= STEPS; step++) {
    let inside = (farthestM * step) / STEPS;
    if (!isInsideAt(inside)) continue;
    let outside = (farthestM * (step - 1)) / STEPS;
    for (let i = 0; i < BISECTIONS; i++) {
      const middle = (outside + inside) / 2;
      if (isInsideAt(middle)) inside = middle;
      else outside = middle;
    }
    return inside;
  }
  return null;
}
