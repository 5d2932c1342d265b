/*
 * Narrows listings to those that pass every filter of a search, keeping their order.
 */
import type { Geocache } from "./geocache";
import type { GeocacheSearchOptions } from "./GeocacheProvider";

const isAmong = <Kind>(kinds: readonly Kind[] | undefined, kind: Kind) =>
  !kinds?.length || kinds.includes(kind);

/**
 * The defaults replace an undefined bound, so a difficultyMax of 2.5 alone also admits 0, the
 * value of an unrated listing.
 */
const isWithin = (value: number, min = -Infinity, max = Infinity) => value >= min && value <= max;

/** The caches that a search asks for: sources can't filter by everything. */
export function applyFilters(
  caches: readonly Geocache[],
  options: GeocacheSearchOptions,
): Geocache[] {
  const { types, sizes, difficultyMin, difficultyMax, terrainMin, terrainMax } = options;
  // An undefined foundByUser counts as not found, and an absent activeOnly still drops caches of
  // status "unknown".
  return caches.filter(
    ({ type, size, difficulty, terrain, foundByUser, status }) =>
      isAmong(types, type) &&
      isAmong(sizes, size) &&
      isWithin(difficulty, difficultyMin, difficultyMax) &&
      isWithin(terrain, terrainMin, terrainMax) &&
      !(options.excludeFound && foundByUser) &&
      (options.activeOnly === false || status === "active"),
  );
}
