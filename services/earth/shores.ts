import { clipLine, clipRing } from "./clip.ts";
import { boxOf, tileBox, type Box, type Point } from "./mercator.ts";
import { readOutlines, type Outlines } from "./outlines.ts";
import { roughen } from "./rough.ts";

/** Cut ever smaller down to this zoom; a cell there has a handful of shores. */
const DEEPEST_ZOOM = 9;

/** From this zoom on, the known points lie so far apart that the lines look cut with a knife. */
const ROUGH_FROM_ZOOM = 8;

const CELLS_KEPT = 1500;

const cells = new Map<string, Outlines>();

/** Wider than its tile by a tile on each side, so that no cut edge ever comes near. */
function cellAt(z: number, x: number, y: number): Outlines {
  const key = `${z}/${x}/${y}`;
  const known = cells.get(key);
  if (known) return known;
  const box = tileBox(z, x, y, 1);
  const whole = z === 0 ? readOutlines() : cellAt(z - 1, x >> 1, y >> 1);
  const cell: Outlines = {
    land: whole.land.map((ring) => clipRing(ring, box)).filter((ring) => ring.length > 0),
    inlandSeas: whole.inlandSeas
      .map((ring) => clipRing(ring, box))
      .filter((ring) => ring.length > 0),
    borders: whole.borders.flatMap((line) => clipLine(line, box)),
  };
  if (cells.size > CELLS_KEPT) cells.clear();
  cells.set(key, cell);
  return cell;
}

/** Coasts and borders around a tile, as fine as its zoom can show. */
export function outlinesAt(z: number, x: number, y: number): Outlines {
  const up = Math.max(0, z - DEEPEST_ZOOM);
  const cell = cellAt(z - up, x >> up, y >> up);
  if (z < ROUGH_FROM_ZOOM) return cell;
  const near = tileBox(z, x, y, 0.1);
  const shortest = 2 ** -z / 100;
  const finer = (closed: boolean) => (points: Point[]) => roughen(points, near, shortest, closed);
  return {
    land: cell.land.map(finer(true)),
    inlandSeas: cell.inlandSeas.map(finer(true)),
    borders: cell.borders.map(finer(false)),
  };
}

/** Even-odd rule over all rings. */
export function isInside(x: number, y: number, rings: Point[][]): boolean {
  let inside = false;
  for (const ring of rings) {
    let from = ring.at(-1)!;
    for (const to of ring) {
      if (
        from[1] > y !== to[1] > y &&
        x < from[0] + ((to[0] - from[0]) * (y - from[1])) / (to[1] - from[1])
      ) {
        inside = !inside;
      }
      from = to;
    }
  }
  return inside;
}

export function isTiny(ring: Point[], size: number): boolean {
  const { minX, minY, maxX, maxY } = boxOf(ring);
  return maxX - minX < size && maxY - minY < size;
}

export type { Box };
