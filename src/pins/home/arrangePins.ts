import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { foldCase } from "@/lib/foldCase";
import type { Pin, PinSortMode } from "@/store/types";

/** "nearby" needs a position; without one it counts as "recent". */
export function effectiveSortMode(chosen: PinSortMode, position: LatLng | null): PinSortMode {
  return chosen === "nearby" && !position ? "recent" : chosen;
}

/** "recent" keeps the store's order, which is newest first. */
export function sortPins(
  pins: readonly Pin[],
  mode: PinSortMode,
  position: LatLng | null,
  language: string,
): readonly Pin[] {
  if (mode === "name") {
    const { compare } = new Intl.Collator(language);
    return [...pins].sort((a, b) => compare(a.name, b.name));
  }
  if (mode === "nearby" && position) {
    return pins
      .map((pin) => ({ pin, distanceM: distanceBetween(position, pin) }))
      .sort((a, b) => a.distanceM - b.distanceM)
      .map(({ pin }) => pin);
  }
  return pins;
}

/** The query as it is compared with names. */
export function normalizeQuery(query: string): string {
  return foldCase(query.trim());
}

export function filterPins(pins: readonly Pin[], query: string): readonly Pin[] {
  const needle = normalizeQuery(query);
  return needle === "" ? pins : pins.filter(({ name }) => foldCase(name).includes(needle));
}
