import { clipLine, clipRing } from "./clip.ts";
import { boxOf, tileBox, type Box, type Point } from "./mercator.ts";
import { readOutlines, type Outlines } from "./outlines.ts";
import { roughen } from "./rough.ts";

/** Highest zoom whose cells are cached. */
const DEEPEST_ZOOM = 10;

/** Random detail is added from this zoom on. */
const ROUGH_FROM_ZOOM = 8;

const CELLS_KEPT = 400;

const cells = new Map<string, Outlines>();

function mapLines(
  outlines: Outlines,
  ring: (points: Point[]) => Point[][],
  line: (points: Point[]) => Point[][],
): Outlines {
  return {
    land: outlines.land.flatMap(ring),
    lakes: outlines.lakes.flatMap(ring),
    islands: outlines.islands.flatMap(ring),
    borders: outlines.borders.flatMap(line),
    rivers: outlines.rivers.map((list) => list.flatMap(line)),
  };
}

/** The outlines of a tile and one tile around it, so that no clipped edge is visible. */
function cellAt(z: number, x: number, y: number): Outlines {
  const key = `${z}/${x}/${y}`;
  const known = cells.get(key);
  if (known) return known;
  const box = tileBox(z, x, y, 1);
  const whole = z === 0 ? readOutlines() : cellAt(z - 1, x >> 1, y >> 1);
  const cell = mapLines(
    whole,
    (ring) => clipRing(ring, box),
    (line) => clipLine(line, box),
  );
  if (cells.size > CELLS_KEPT) cells.clear();
  cells.set(key, cell);
  return cell;
}

/** Coasts and borders in a box, simplified for the zoom. The box is at most one tile wide. */
export function outlinesIn(box: Box, z: number): Outlines {
  const zoom = Math.min(z, DEEPEST_ZOOM);
  const cell = cellAt(
    zoom,
    Math.floor(((box.minX + box.maxX) / 2) * 2 ** zoom),
    Math.floor(((box.minY + box.maxY) / 2) * 2 ** zoom),
  );
  if (z < ROUGH_FROM_ZOOM) return cell;
  const shortest = 2 ** -z / 100;
  return mapLines(
    cell,
    (ring) => clipRing(roughen(ring, box, shortest, true), box),
    (line) => clipLine(roughen(line, box, shortest, false), box),
  );
}

export function isTiny(ring: Point[], size: number): boolean {
  const { minX, minY, maxX, maxY } = boxOf(ring);
  return maxX - minX < size && maxY - minY < size;
}
