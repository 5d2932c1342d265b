import { boxOf, covers, overlaps, type Box, type Point } from "./mercator.ts";

const AXES = [
  { axis: 0, side: "minX", sign: 1 },
  { axis: 0, side: "maxX", sign: -1 },
  { axis: 1, side: "minY", sign: 1 },
  { axis: 1, side: "maxY", sign: -1 },
] as const;

/**
 * The intersection of a line with a side of the box. It lies exactly on that side, without a
 * rounding error.
 */
function meet(a: Point, b: Point, axis: 0 | 1, limit: number): Point {
  const share = (limit - a[axis]) / (b[axis] - a[axis]);
  const other = 1 - axis;
  const along = a[other]! + (b[other]! - a[other]!) * share;
  return axis === 0 ? [limit, along] : [along, limit];
}

/**
 * The parts of a ring on one side of a line, each closed along that line. They are separate rings:
 * parts connected by segments without width would be filled wrongly.
 */
function cutRing(ring: Point[], axis: 0 | 1, limit: number, sign: 1 | -1): Point[][] {
  const isInside = (point: Point) => (point[axis] - limit) * sign >= 0;
  const first = ring.findIndex((point, at) => isInside(point) && !isInside(ring.at(at - 1)!));
  if (first < 0) return isInside(ring[0]!) ? [ring] : [];
  const pieces: Point[][] = [];
  let from = ring.at(first - 1)!;
  for (const to of [...ring.slice(first), ...ring.slice(0, first)]) {
    if (isInside(to)) {
      if (!isInside(from)) pieces.push([meet(from, to, axis, limit)]);
      pieces.at(-1)!.push(to);
    } else if (isInside(from)) pieces.at(-1)!.push(meet(from, to, axis, limit));
    from = to;
  }
  // Sorted along the line, each pair of ends encloses a segment inside the ring, which connects
  // their pieces.
  const ends = pieces
    .flatMap((piece) => [
      { piece, isStart: true, place: piece[0]![1 - axis]! },
      { piece, isStart: false, place: piece.at(-1)![1 - axis]! },
    ])
    .sort((a, b) => a.place - b.place);
  const followers = new Map<Point[], Point[]>();
  for (let end = ends.shift(); end; end = ends.shift()) {
    const { isStart } = end;
    const [other] = ends.splice(
      ends.findIndex((each) => each.isStart !== isStart),
      1,
    );
    if (isStart) followers.set(other!.piece, end.piece);
    else followers.set(end.piece, other!.piece);
  }
  return pieces.flatMap((start) => {
    const joined: Point[][] = [];
    let piece = start;
    for (let next = followers.get(piece); next; next = followers.get(piece)) {
      joined.push(piece);
      followers.delete(piece);
      piece = next;
    }
    const part = joined.flat();
    return part.length > 2 ? [part] : [];
  });
}

/** The parts of a ring within a box, each closed along the box's sides. */
export function clipRing(ring: Point[], box: Box): Point[][] {
  const own = boxOf(ring);
  if (covers(box, own)) return [ring];
  if (!overlaps(box, own)) return [];
  return AXES.reduce<Point[][]>(
    (parts, { axis, side, sign }) => parts.flatMap((part) => cutRing(part, axis, box[side], sign)),
    [ring],
  );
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
