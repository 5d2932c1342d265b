import { chance } from "./chance.ts";
import type { Box, Point } from "./mercator.ts";

/** Sideways displacement of a segment's middle, as a share of its length. */
const BEND = 0.16;

/** Rounds a coordinate to about 4 cm, as a seed. Coordinates one map width apart give the same. */
function grain(share: number): number {
  return Math.round((share - Math.floor(share)) * 2 ** 30);
}

/**
 * The displaced middle of a segment. It doesn't depend on the direction, so that neighbours share a
 * border.
 */
function bentMiddle(a: Point, b: Point): Point {
  const [from, to] = a[0] < b[0] || (a[0] === b[0] && a[1] < b[1]) ? [a, b] : [b, a];
  const random = chance(grain(from[0]), grain(from[1]), grain(to[0]), grain(to[1]));
  const aside = (random * 2 - 1) * BEND;
  return [
    (from[0] + to[0]) / 2 - (to[1] - from[1]) * aside,
    (from[1] + to[1]) / 2 + (to[0] - from[0]) * aside,
  ];
}

/**
 * Adds random detail to coasts and rivers, whose data is accurate to about a kilometre. It is the
 * same on every tile. Segments outside the box stay unchanged.
 */
export function roughen(points: Point[], box: Box, shortest: number, closed: boolean): Point[] {
  const result: Point[] = [];
  function add(a: Point, b: Point) {
    const length = Math.hypot(b[0] - a[0], b[1] - a[1]);
    const isFar =
      Math.min(a[0], b[0]) - length > box.maxX ||
      Math.max(a[0], b[0]) + length < box.minX ||
      Math.min(a[1], b[1]) - length > box.maxY ||
      Math.max(a[1], b[1]) + length < box.minY;
    // Horizontal and vertical segments are the edges of a clipped ring.
    if (length < shortest || isFar || a[0] === b[0] || a[1] === b[1]) {
      result.push(b);
      return;
    }
    const middle = bentMiddle(a, b);
    add(a, middle);
    add(middle, b);
  }
  if (!closed) result.push(points[0]!);
  for (let index = closed ? 0 : 1; index < points.length; index++) {
    add(points.at(index - 1)!, points[index]!);
  }
  return result;
}
