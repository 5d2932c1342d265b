import { citiesIn } from "../earth/cities.ts";
import { mapWidthM, type Point } from "../earth/mercator.ts";

/** People on a square kilometre of a town, and the reach of its houses into the country. */
const PEOPLE_PER_KM2 = 2500;
const LARGEST_REACH_M = 40_000;

/** 1 in the middle of a city, 0 in open country. */
export function urbanity([x, y]: Point): number {
  const widthM = mapWidthM(y);
  const reach = LARGEST_REACH_M / widthM;
  let densest = 0;
  for (const city of citiesIn({
    minX: x - reach,
    maxX: x + reach,
    minY: y - reach,
    maxY: y + reach,
  })) {
    const radiusM = 1000 * Math.sqrt(city.population / PEOPLE_PER_KM2 / Math.PI) + 250;
    const distanceM = Math.hypot(city.x - x, city.y - y) * widthM;
    const size = Math.min(1, 0.35 + Math.log10(city.population / 1000) / 4);
    densest = Math.max(densest, size * (1 - (distanceM / radiusM) ** 2 * 0.8));
  }
  return densest;
}
