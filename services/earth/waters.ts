import { boxOf, grown, isInside, mapWidthM, overlaps, type Box, type Point } from "./mercator.ts";
import { outlinesIn } from "./shores.ts";

/** Width of the rivers of each rank. */
export const RIVER_WIDTHS_M = [150, 70, 32, 14];

/** Zoom whose shore detail is used. */
const CLOSEST_ZOOM = 14;

const MARGIN_M = 200;

export function distance([x, y]: Point, a: Point, b: Point): number {
  const [dx, dy] = [b[0] - a[0], b[1] - a[1]];
  const length = dx * dx + dy * dy;
  const along = length === 0 ? 0 : ((x - a[0]) * dx + (y - a[1]) * dy) / length;
  const share = Math.max(0, Math.min(1, along));
  return Math.hypot(a[0] + dx * share - x, a[1] + dy * share - y);
}

export function distanceTo(point: Point, line: Point[]): number {
  let nearest = Infinity;
  for (let index = 1; index < line.length; index++) {
    nearest = Math.min(nearest, distance(point, line[index - 1]!, line[index]!));
  }
  return nearest;
}

/**
 * Returns a function that tells whether a point is in water, for points in a box of a few
 * kilometres.
 */
export function waterIn(box: Box): (point: Point, bankM?: number) => boolean {
  const widthM = mapWidthM((box.minY + box.maxY) / 2);
  // With a margin, since the clipped shores give wrong results near the edges.
  const around = grown(box, MARGIN_M / widthM);
  const { land, lakes, islands, rivers } = outlinesIn(around, CLOSEST_ZOOM);
  const channels = rivers.flatMap((lines, rank) =>
    lines.map((line) => ({ line, half: RIVER_WIDTHS_M[rank]! / 2 / widthM })),
  );
  const isOnCut = ([x, y]: Point) =>
    x === around.minX || x === around.maxX || y === around.minY || y === around.maxY;
  const middle: Point = [(box.minX + box.maxX) / 2, (box.minY + box.maxY) / 2];
  const isDry = lakes.length + channels.length === 0 && land.every((ring) => ring.every(isOnCut));
  if (isDry && isInside(middle, land)) return () => false;
  return (point, bankM = 0) => {
    if (!isInside(point, land)) return true;
    if (isInside(point, lakes) && !isInside(point, islands)) return true;
    return channels.some(({ line, half }) => {
      const reach = half + bankM / widthM;
      const near = grown(boxOf(line), reach);
      const spot = { minX: point[0], maxX: point[0], minY: point[1], maxY: point[1] };
      return overlaps(near, spot) && distanceTo(point, line) < reach;
    });
  };
}
