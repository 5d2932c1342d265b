/*
 * Finds towns by name and scores them by population, fit and distance; the folded names are kept
 * between searches.
 */
import { allCities, type City } from "../earth/cities.ts";
import type { Point } from "../earth/mercator.ts";
import { awayKm, countryName, type Found } from "./found.ts";
import { fold, match } from "./match.ts";

let folded: string[] | undefined;

/** Beyond this distance, the score of a town decreases. */
const FAR_KM = 100;

/** Limit of the search, which starts with the largest towns. */
const MAX_TOWNS = 400;

export function findTowns(words: readonly string[], near: Point | null, lang: string): Found[] {
  const towns = allCities();
  // Shares its indexes with the list of cities, so both must keep the same order.
  folded ??= towns.map(({ name }) => fold(name));
  const areas = new Map<string, string>();
  const areaOf = ({ country }: City) => {
    if (!areas.has(country)) areas.set(country, fold(countryName(country, lang)));
    return areas.get(country)!;
  };
  const found: Found[] = [];
  for (let index = 0; index < towns.length && found.length < MAX_TOWNS; index++) {
    // A cheap test first: match needs this word at the start of a word in the name, so nothing is
    // lost.
    if (!folded[index]!.includes(words[0]!)) continue;
    const town = towns[index]!;
    const fit = match(words, folded[index]!, areaOf(town));
    if (fit === 0) continue;
    const place: Point = [town.x, town.y];
    // Grows slowly: 100 km cost 1.5 × log10(2) ≈ 0.45 points, 900 km cost 1.5.
    const farness = near ? 1.5 * Math.log10(1 + awayKm(near, place) / FAR_KM) : 0;
    found.push({
      id: `town-${index}`,
      name: town.name,
      address: [countryName(town.country, lang)],
      place,
      score: Math.log10(town.population) - farness + 1.5 * fit,
    });
  }
  return found;
}
