import { pointAlong } from "@/game/bearings";
import { destinationPoint } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { BearingModel } from "@/rules/types";
import type { Country } from "./types";

/** The outlines are rough: a town by the sea or at a border may lie so far outside of its country. */
const ROUGHNESS_M = 20_000;
const AROUND_DEG = [0, 45, 90, 135, 180, 225, 270, 315];

/** Enough to notice any country within reach of a line across the Earth. */
const STEPS = 240;
/** Halvings of the step in which the border lies. */
const BISECTIONS = 18;

/** How often a line due east from the point crosses the outline: an odd number for one within. */
function isInRing({ latitude, longitude }: LatLng, ring: readonly number[]): boolean {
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

export function isInsideCountry(point: LatLng, country: Country): boolean {
  return country.r.some((ring) => isInRing(point, ring));
}

/** Whether somebody outside of the outline may yet stand in the country, or at its very border. */
export function isBesideCountry({ latitude, longitude }: LatLng, country: Country): boolean {
  return AROUND_DEG.some((bearingDeg) =>
    isInsideCountry(destinationPoint(latitude, longitude, bearingDeg, ROUGHNESS_M), country),
  );
}

/** How far away a line along a bearing first enters a country; null when it does not within reach. */
export function rayEntryDistanceM(
  from: LatLng,
  bearingDeg: number,
  reachM: number,
  country: Country,
  model: BearingModel = "globe",
): number | null {
  const isInsideAt = (distanceM: number) =>
    isInsideCountry(pointAlong(model, from, bearingDeg, distanceM), country);
  for (let step = 1; step <= STEPS; step++) {
    let inside = (reachM * step) / STEPS;
    if (!isInsideAt(inside)) continue;
    let outside = (reachM * (step - 1)) / STEPS;
    for (let i = 0; i < BISECTIONS; i++) {
      const middle = (outside + inside) / 2;
      if (isInsideAt(middle)) inside = middle;
      else outside = middle;
    }
    return inside;
  }
  return null;
}
