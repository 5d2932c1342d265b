import type { LatLng } from "@/geo/types";
import { shownLocation } from "@/location/shownLocation";
import type { Pin } from "@/store/types";
import { isWithinRange } from "./pinFilter";

/** About 100 m, so that the count isn't recomputed at every step. */
const CELLS_PER_DEG = 1000;

/** Key of the user's grid cell; null without a position. */
export function previewCell(position: LatLng | null): string | null {
  if (!position) return null;
  return [position.latitude, position.longitude]
    .map((deg) => Math.round(deg * CELLS_PER_DEG))
    .join();
}

/** Number of pins within the range; null without a position. */
export function countInRange(
  pins: readonly Pin[],
  rangeM: number | null,
): { shown: number; total: number } | null {
  const user = shownLocation();
  if (!user) return null;
  const shown = pins.filter((pin) => isWithinRange(user, pin, rangeM)).length;
  return { shown, total: pins.length };
}
