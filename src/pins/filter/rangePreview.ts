import type { LatLng } from "@/geo/types";
import { shownLocation } from "@/location/shownLocation";
import type { Pin } from "@/store/types";
import { isWithinRange } from "./pinFilter";

/** About a hundred metres: the count is none to follow each step. */
const CELLS_PER_DEG = 1000;

/** Equal while the user stays in the same cell; null without a position. */
export function previewCell(position: LatLng | null): string | null {
  if (!position) return null;
  return [position.latitude, position.longitude]
    .map((deg) => Math.round(deg * CELLS_PER_DEG))
    .join();
}

/** Of the given pins, as seen from the user; null without a position. */
export function countInRange(
  pins: readonly Pin[],
  rangeM: number | null,
): { shown: number; total: number } | null {
  const user = shownLocation();
  if (!user) return null;
  const shown = pins.filter((pin) => isWithinRange(user, pin, rangeM)).length;
  return { shown, total: pins.length };
}
