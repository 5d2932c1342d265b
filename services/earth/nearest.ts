import type { Point } from "./mercator.ts";

export type Nearest = {
  /** Index of the point before it. */
  index: number;
  point: Point;
  /** A share of the map's width, not metres. */
  distance: number;
};

/** The point on a line that is nearest to another point. */
export function nearestOn(line: Point[], [x, y]: Point): Nearest {
  let nearest: Nearest = { index: 0, point: line[0]!, distance: Infinity };
  for (let index = 0; index + 1 < line.length; index++) {
    const [a, b] = [line[index]!, line[index + 1]!];
    const [dx, dy] = [b[0] - a[0], b[1] - a[1]];
    const along = ((x - a[0]) * dx + (y - a[1]) * dy) / (dx * dx + dy * dy || 1);
    const share = Math.max(0, Math.min(1, along));
    const point: Point = [a[0] + dx * share, a[1] + dy * share];
    const distance = Math.hypot(point[0] - x, point[1] - y);
    if (distance < nearest.distance) nearest = { index, point, distance };
  }
  return nearest;
}
