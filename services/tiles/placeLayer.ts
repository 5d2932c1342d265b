import { citiesIn, type City } from "../earth/cities.ts";
import type { TileWriter } from "./TileWriter.ts";

/** At most one name in each of 8 × 8 parts of a tile, so that no part of the world crowds it. */
const PARTS = 8;

const CLASSES = [
  { from: 100_000, name: "city" },
  { from: 10_000, name: "town" },
  { from: 0, name: "village" },
];

/** Places of a class are ranked from 1; the step from one rank to the next is a doubling. */
function rank({ population }: City): number {
  return Math.max(1, Math.min(20, Math.round(Math.log2(20_000_000 / population))));
}

export function addPlaces(tile: TileWriter) {
  const taken = new Set<string>();
  for (const city of citiesIn(tile.box)) {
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
}
