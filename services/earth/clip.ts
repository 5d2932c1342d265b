import { boxOf, covers, overlaps, type Box, type Point } from "./mercator.ts";

const AXES = [
  { axis: 0, side: "minX", sign: 1 },
  { axis: 0, side: "maxX", sign: -1 },
  { axis: 1, side: "minY", sign: 1 },
  { axis: 1, side: "maxY", sign: -1 },
] as const;

/** The point where a line between two points meets a side of the box, exactly on that side. */
function meet(a: Point, b: Point, axis: 0 | 1, limit: number): Point {
  const share = (limit - a[axis]) / (b[axis] - a[axis]);
  const other = 1 - axis;
  const along = a[other]! + (b[other]! - a[other]!) * share;
  return axis === 0 ? [limit, along] : [along, limit];
}

/** The part of a ring within a box; where the ring leaves, it goes along the box's sides. */
export function clipRing(ring: Point[], box: Box): Point[] {
  const own = boxOf(ring);
  if (covers(box, own)) return ring;
  if (!overlaps(box, own)) return [];
  let points = ring;
  for (const { axis, side, sign } of AXES) {
    const limit = box[side];
    const kept: Point[] = [];
    let from = points.at(-1);
    for (const to of points) {
      const wasInside = (from![axis] - limit) * sign >= 0;
      const isInside = (to[axis] - limit) * sign >= 0;
      if (wasInside !== isInside) kept.push(meet(from!, to, axis, limit));
      if (isInside) kept.push(to);
      from = to;
    }
    points = kept;
  }
  return points.length > 2 ? points : [];
}

/** The parts of a line within a box. */
export function clipLine(line: Point[], box: Box): Point[][] {
  const own = boxOf(line);
  if (covers(box, own)) return [line];
  if (!overlaps(box, own)) return [];
  let parts = [line];
  for (const { axis, side, sign } of AXES) {
    const limit = box[side];
    const kept: Point[][] = [];
    for (const part of parts) {
      let current: Point[] = [];
      part.forEach((to, index) => {
        const from = part[index - 1];
        const isInside = (to[axis] - limit) * sign >= 0;
        if (from && (from[axis] - limit) * sign >= 0 !== isInside) {
          current.push(meet(from, to, axis, limit));
          if (!isInside) {
            kept.push(current);
            current = [];
          }
        }
        if (isInside) current.push(to);
      });
      kept.push(current);
    }
    parts = kept.filter((part) => part.length > 1);
  }
  return parts;
}
