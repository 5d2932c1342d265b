/*
 * Turns places into house numbers and back. Streets come from the district plans around a place,
 * and lengths along them are measured in shares of the map's width, then converted with its width
 * in metres at that latitude. numberAt and placeOn must count plots in the same way, or an address
 * would not lead back to itself.
 */
import type { City } from "../earth/cities.ts";
import { grown, mapWidthM, type Point } from "../earth/mercator.ts";
import { distanceTo } from "../earth/waters.ts";
import { planOf, type Street } from "./district.ts";
import { districtsIn } from "./lattice.ts";

/** Length of a plot. Odd and even house numbers are on different sides. */
const PLOT_M = 12;

export type StreetInTown = Street & { town: City | null };

/** The named streets of all districts near a place. */
export function streetsAround([x, y]: Point, radiusM: number): StreetInTown[] {
  const spot = { minX: x, maxX: x, minY: y, maxY: y };
  return districtsIn(grown(spot, radiusM / mapWidthM(y))).flatMap((district) => {
    const { streets, town } = planOf(district);
    // Tracks and paths have an empty name and are left out here.
    return streets.filter(({ name }) => name).map((street) => ({ ...street, town }));
  });
}

export function nearestStreet(
  point: Point,
  streets: StreetInTown[],
): { street: StreetInTown; awayM: number } | null {
  let nearest: StreetInTown | null = null;
  let away = Infinity;
  for (const street of streets) {
    const here = distanceTo(point, street.points);
    if (here >= away) continue;
    away = here;
    nearest = street;
  }
  return nearest && { street: nearest, awayM: away * mapWidthM(point[1]) };
}

/** The house number of a place at the street. */
export function numberAt({ points }: Street, point: Point): number {
  let before = 0;
  let nearest = Infinity;
  let along = 0;
  let side = 0;
  for (let at = 1; at < points.length; at++) {
    const [from, to] = [points[at - 1]!, points[at]!];
    const length = Math.hypot(to[0] - from[0], to[1] - from[1]);
    const away = distanceTo(point, [from, to]);
    if (away < nearest) {
      nearest = away;
      const [dx, dy] = [(to[0] - from[0]) / length, (to[1] - from[1]) / length];
      const [px, py] = [point[0] - from[0], point[1] - from[1]];
      along = before + Math.max(0, Math.min(length, px * dx + py * dy));
      // The sign of the cross product tells the side; a point exactly on the line gets the odd
      // number.
      side = px * dy - py * dx > 0 ? 1 : 0;
    }
    before += length;
  }
  // Each plot of 12 m holds one odd and one even number: 42 m along is plot 3, so 7 or 8.
  return 1 + side + 2 * Math.floor((along * mapWidthM(point[1])) / PLOT_M);
}

/** The position of a house number, or the middle of the street without one. */
export function placeOn({ points }: Street, number: number | null): Point {
  if (number === null) return points[points.length >> 1]!;
  const widthM = mapWidthM(points[0]![1]);
  // Aims at the middle of the plot, on the street itself, so 7 and 8 share a point: 3.5 × 12 = 42
  // m.
  let left = ((Math.floor((number - 1) / 2) + 0.5) * PLOT_M) / widthM;
  for (let at = 1; at < points.length; at++) {
    const [from, to] = [points[at - 1]!, points[at]!];
    const length = Math.hypot(to[0] - from[0], to[1] - from[1]);
    if (left <= length) {
      const share = left / length;
      return [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
    }
    left -= length;
  }
  // A number beyond the end of the street gets its last point.
  return points.at(-1)!;
}
