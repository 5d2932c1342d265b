import { EARTH_RADIUS_M, RAD_PER_DEG } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { SharedUserLocation } from "@/store/types";

/** Grid to which map and trail views round the position. */
export const USER_QUANTIZE_DEG = 0.00001;
export const USER_QUANTIZE_M = USER_QUANTIZE_DEG * RAD_PER_DEG * EARTH_RADIUS_M;

type Displayed = Pick<SharedUserLocation, "latitude" | "longitude" | "accuracy">;

/** Whether two positions look the same on a screen. */
export function isSameDisplayedLocation(a: Displayed | null, b: Displayed | null): boolean {
  if (a === b) return true;
  if (!a || !b) return false;
  return (
    Math.round(a.latitude * 10_000) === Math.round(b.latitude * 10_000) &&
    Math.round(a.longitude * 10_000) === Math.round(b.longitude * 10_000) &&
    Math.round(a.accuracy ?? -1) === Math.round(b.accuracy ?? -1)
  );
}

export const quantizeDeg = (deg: number) => Math.round(deg / USER_QUANTIZE_DEG) * USER_QUANTIZE_DEG;

/** "latitude,longitude", rounded to the grid. */
export function quantizedPosition({ latitude, longitude }: LatLng): string {
  return [latitude, longitude].map(quantizeDeg).join();
}
