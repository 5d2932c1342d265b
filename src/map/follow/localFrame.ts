import { RAD_PER_DEG } from "@/geo/geodesy";
import { longitudeStep } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";

const M_PER_DEG = 111_320;

/** Metres towards the east and the north. */
export type Metres = readonly [east: number, north: number];

/** The way from one point to another close by, as if the ground were flat. */
export function metresBetween(from: LatLng, to: LatLng): Metres {
  const east = longitudeStep(from.longitude, to.longitude) * Math.cos(from.latitude * RAD_PER_DEG);
  return [east * M_PER_DEG, (to.latitude - from.latitude) * M_PER_DEG];
}

export function movedBy({ latitude, longitude }: LatLng, [east, north]: Metres): LatLng {
  return {
    latitude: latitude + north / M_PER_DEG,
    longitude: longitude + east / (M_PER_DEG * Math.cos(latitude * RAD_PER_DEG)),
  };
}
