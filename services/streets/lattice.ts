import { chance } from "../earth/chance.ts";
import { toMap, type Box, type Point } from "../earth/mercator.ts";

/** A district is this many cells wide. */
export const DISTRICT = 16;

/**
 * The map's scale grows towards the poles, so the grid gets coarser in bands: its cells stay
 * between 60 and 125 m wide. Bands change at the border of districts on both sides.
 */
const BANDS = [
  { upTo: 36.6, level: 19 },
  { upTo: 66.4, level: 18 },
  { upTo: 78.3, level: 17 },
  { upTo: 84.2, level: 16 },
  { upTo: 90, level: 15 },
].map(({ upTo, level }) => ({ fromY: Math.round(toMap(0, upTo)[1] * 256) / 256, level }));

/** The lattice has 2^level cells around the world at this height of the map. */
function levelAt(y: number): number {
  const fromNorth = Math.min(y, 1 - y);
  return BANDS.find(({ fromY }) => fromNorth >= fromY)?.level ?? BANDS.at(-1)!.level;
}

/**
 * Waves that distort the grid. Their counts are integers, so that they continue over the date line.
 */
const WAVES = [
  { count: 14_003, drift: 1_511, share: 0.3 },
  { count: 3_989, drift: 907, share: 0.25 },
  { count: 1_009, drift: 211, share: 0.2 },
];

const JITTER = 0.16;

/** Position of a grid point on the map. */
export function crossing(level: number, column: number, row: number): Point {
  const size = 2 ** -level;
  // At the border of two bands, the finer grid uses the points of the coarser one.
  const isShared = levelAt((row - 0.5) * size) !== levelAt((row + 0.5) * size);
  const random = isShared ? 0.5 : chance(level, column, row);
  let x = (column + (random - 0.5) * 2 * JITTER) * size;
  let y = (row + (isShared ? 0 : ((random * 997) % 1) - 0.5) * 2 * JITTER) * size;
  const [atX, atY] = [column * size, row * size];
  for (const { count, drift, share } of WAVES) {
    const reach = share / (2 * Math.PI * count);
    x += reach * Math.sin(2 * Math.PI * count * atY + Math.sin(2 * Math.PI * drift * atX));
    y += reach * Math.sin(2 * Math.PI * count * atX + Math.sin(2 * Math.PI * drift * atY));
  }
  return [x, y];
}

/** How far `WAVES` can move a crossing of the street grid, at most. */
const REACH = WAVES.reduce((sum, { count, share }) => sum + share / (2 * Math.PI * count), 0);

export type District = { level: number; column: number; row: number };

/** The districts whose streets can reach into a box, from all bands near it. */
export function districtsIn(box: Box): District[] {
  const [top, bottom] = [box.minY - REACH, box.maxY + REACH];
  const districts: District[] = [];
  for (const level of new Set([levelAt(top), levelAt(bottom)])) {
    const size = DISTRICT * 2 ** -level;
    for (let row = Math.floor(top / size); row <= Math.floor(bottom / size); row++) {
      if (levelAt((row + 0.5) * size) !== level) continue;
      const last = Math.floor((box.maxX + REACH) / size);
      for (let column = Math.floor((box.minX - REACH) / size); column <= last; column++) {
        districts.push({ level, column, row });
      }
    }
  }
  return districts;
}
