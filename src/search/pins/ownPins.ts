import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { SearchSortMode } from "@/search/query/shownPlaces";
import type { Pin } from "@/store/types";

const MOST_PINS = 15;

interface Order {
  mode: SearchSortMode;
  /** Where the user is, if that is known. */
  from: LatLng | null;
  language: string;
}

function nameOrder(language: string) {
  const { compare } = new Intl.Collator(language, { sensitivity: "base" });
  return (a: Pin, b: Pin) => compare(a.name, b.name);
}

export function favoritePins(pins: readonly Pin[], language: string): readonly Pin[] {
  return pins.filter(({ favorite }) => favorite).toSorted(nameOrder(language));
}

/** The pins with the text in their names: favourites, then the nearest or those that begin with it. */
export function matchPins(
  pins: readonly Pin[],
  text: string,
  { mode, from, language }: Order,
): readonly Pin[] {
  const sought = text.toLocaleLowerCase(language);
  const found = new Map<Pin, number>();
  for (const pin of pins) {
    const at = pin.name.toLocaleLowerCase(language).indexOf(sought);
    if (at < 0) continue;
    found.set(pin, mode === "distance" && from ? distanceBetween(from, pin) : Math.min(at, 1));
  }
  const compareNames = nameOrder(language);
  return [...found.keys()]
    .toSorted(
      (a, b) =>
        Number(b.favorite ?? false) - Number(a.favorite ?? false) ||
        found.get(a)! - found.get(b)! ||
        compareNames(a, b),
    )
    .slice(0, MOST_PINS);
}
