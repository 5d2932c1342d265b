import { longitudeStep, RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

const M_PER_DEG = 111_320;

/** An offset in metres to the east and to the north. */
export type Metres = readonly [east: number, north: number];

/** Offset between two points that are close together, as if the ground were flat. */
export function metres(from: LatLng, to: LatLng): Metres {
  const east = longitudeStep(from.longitude, to.longitude) * Math.cos(from.latitude * RAD_PER_DEG);
  return [east * M_PER_DEG, (to.latitude - from.latitude) * M_PER_DEG];
}

export function offsetBy({ latitude, longitude }: LatLng, [east, north]: Metres): LatLng {
  return {
    latitude: latitude + north / M_PER_DEG,
    longitude: longitude + east / (M_PER_DEG * Math.cos(latitude * RAD_PER_DEG)),
  };
}
