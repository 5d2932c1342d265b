import { citiesIn, suburbsIn, type City } from "../earth/cities.ts";
import type { TileWriter } from "./TileWriter.ts";

/** A tile has at most one name in each of 6 × 6 parts. */
const PARTS = 6;

/** Smallest population of named towns at zoom 0, 1, 2 … */
const PEOPLE = [5e6, 2e6, 1e6, 3e5, 6e4, 1e4, 2000];

const CLASSES = [
  { from: 100_000, name: "city" },
  { from: 10_000, name: "town" },
  { from: 1000, name: "village" },
  { from: 0, name: "hamlet" },
];

const SUBURBS_FROM_ZOOM = 11;

/** Rank of a town, from 1 for the largest. Each rank has half the population of the one before. */
function rank({ population }: City): number {
  return Math.max(1, Math.min(20, Math.round(Math.log2(20_000_000 / population))));
}

export function addPlaces(tile: TileWriter) {
  const taken = new Set<string>();
  const least = PEOPLE[tile.z] ?? 0;
  for (const city of citiesIn(tile.box)) {
    if (city.population < least) break;
    const scale = 2 ** tile.z * PARTS;
    const part = `${Math.floor(city.x * scale)}/${Math.floor(city.y * scale)}`;
    if (taken.has(part)) continue;
    taken.add(part);
    tile.point("place", [city.x, city.y], {
      class: CLASSES.find(({ from }) => city.population >= from)!.name,
      name: city.name,
      "name:en": city.name,
      "name:latin": city.name,
      rank: rank(city),
      ...(city.isCapital ? { capital: 2 } : {}),
    });
  }
  if (tile.z < SUBURBS_FROM_ZOOM) return;
  for (const suburb of suburbsIn(tile.box)) {
    // Shortens names such as "Zürich (Kreis 7) / Fluntern".
    const name = /[^/()]+(?=\)?$)/.exec(suburb.name)?.[0].trim() ?? suburb.name;
    tile.point("place", [suburb.x, suburb.y], {
      class: "suburb",
      name,
      "name:en": name,
      "name:latin": name,
      rank: rank(suburb),
    });
  }
}
