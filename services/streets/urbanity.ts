import { citiesIn, townRadiusM, type City } from "../earth/cities.ts";
import { grown, mapWidthM, tileBox, type Point } from "../earth/mercator.ts";

/** Largest distance at which a town influences the density. */
const LARGEST_REACH_M = 45_000;

const ZOOM = 10;
const KEPT = 300;
const known = new Map<string, City[]>();

function citiesAround([x, y]: Point): City[] {
  const column = Math.floor(x * 2 ** ZOOM);
  const row = Math.floor(y * 2 ** ZOOM);
  const key = `${column}/${row}`;
  let cities = known.get(key);
  if (!cities) {
    cities = citiesIn(grown(tileBox(ZOOM, column, row), LARGEST_REACH_M / mapWidthM(y)));
    if (known.size > KEPT) known.clear();
    known.set(key, cities);
  }
  return cities;
}

type Surroundings = {
  /** How densely built up the place is: 1 in the centre of a city, 0 at its edge, negative outside. */
  density: number;
  town: City | null;
};

export function surroundings(point: Point): Surroundings {
  const [x, y] = point;
  const widthM = mapWidthM(y);
  let density = -Infinity;
  let town: City | null = null;
  for (const city of citiesAround(point)) {
    const share = (Math.hypot(city.x - x, city.y - y) * widthM) / townRadiusM(city);
    const size = Math.min(1, Math.max(0.2, 0.35 + Math.log10(city.population / 1000) / 5));
    const here = size * (1 - share * share * 0.75);
    if (here <= density) continue;
    density = here;
    town = city;
  }
  return { density, town };
}
