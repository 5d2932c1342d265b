import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { foldCase } from "@/lib/foldCase";
import { SEARCH_MAX_RESULTS, type SearchSortMode } from "@/search/query/searchResults";
import type { Pin } from "@/store/types";

interface Order {
  mode: SearchSortMode;
  /** The user's position. */
  from: LatLng | null;
  language: string;
}

/** Compares pins by name; case and accents don't count. */
function byName(language: string) {
  const { compare } = new Intl.Collator(language, { sensitivity: "base" });
  return (a: Pin, b: Pin) => compare(a.name, b.name);
}

export function favoritePins(pins: readonly Pin[], language: string): readonly Pin[] {
  return pins.filter(({ favorite }) => favorite).sort(byName(language));
}

/**
 * The pins whose names contain the query. Favourites come first, then the nearest pins, or those
 * whose names begin with the query.
 */
export function matchPins(
  pins: readonly Pin[],
  query: string,
  { mode, from, language }: Order,
): readonly Pin[] {
  const needle = foldCase(query);
  /** By distance, or 0 for a prefix and 1 for another match. */
  const ranks = new Map<Pin, number>();
  for (const pin of pins) {
    const index = foldCase(pin.name).indexOf(needle);
    if (index < 0) continue;
    ranks.set(pin, mode === "distance" && from ? distanceBetween(from, pin) : Math.min(index, 1));
  }
  const compareNames = byName(language);
  return [...ranks.keys()]
    .sort(
      (a, b) =>
        Number(b.favorite ?? false) - Number(a.favorite ?? false) ||
        ranks.get(a)! - ranks.get(b)! ||
        compareNames(a, b),
    )
    .slice(0, SEARCH_MAX_RESULTS);
}
