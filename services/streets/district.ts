/*
 * Lays out the streets and blocks of a district. The inner plan function spans a grid of
 * crossings, takes density and town from the middle, and marks crossings that are wet or beside a
 * main road. Two border streets come first; then the interior is cut again and again, each cut
 * adding a street, until the pieces are small enough to become blocks. All streets pass through
 * one helper that breaks them at water and main roads. Callers go through planOf, which keeps
 * finished plans.
 */
import { chance, chances } from "../earth/chance.ts";
import type { City } from "../earth/cities.ts";
import { clipLine } from "../earth/clip.ts";
import { boxOf, mapWidthM, type Point } from "../earth/mercator.ts";
import { nearestOn } from "../earth/nearest.ts";
import { waterIn } from "../earth/waters.ts";
import { courseOf, HIGHWAY_CLASSES, highwaysIn } from "./highways.ts";
import { crossing, DISTRICT, type District } from "./lattice.ts";
import { streetName } from "./names.ts";
import { surroundings } from "./urbanity.ts";

export type StreetClass = "secondary" | "tertiary" | "minor" | "track" | "path";

/** Tracks and paths go without a name. */
export type Street = { class: StreetClass; points: Point[]; name: string };

type BlockUse = "homes" | "halls" | "park" | "wood" | "field";

/** The land between streets, in cells from the district's corner. */
export type Block = {
  left: number;
  top: number;
  right: number;
  bottom: number;
  use: BlockUse;
  seed: number;
};

export type DistrictPlan = {
  /** Converts cells from the district's corner to a point on the map. */
  place: (u: number, v: number) => Point;
  cellM: number;
  /** Length of a metre as a share of the map's width. */
  metre: number;
  /**
   * Above 0 a district is built up; at 0 or below its blocks are woods and fields.
   */
  density: number;
  town: City | null;
  streets: Street[];
  blocks: Block[];
  /** The roads between towns that cross the district. */
  highways: Point[][];
  isWater: ReturnType<typeof waterIn>;
};

/** Blocks are halved until they are no longer than this many cells. */
function longestBlock(density: number): number {
  if (density > 0.85) return 1;
  if (density > 0.5) return 2;
  if (density > 0) return 2 + Math.round(chance(density * 1e6));
  if (density > -2) return 4;
  return density > -12 ? 8 : DISTRICT;
}

function borderClass(index: number, density: number): StreetClass {
  if (density > 0.2 && index % 4 === 0) return "secondary";
  if (density > 0 && index % 2 === 0) return "tertiary";
  if (density > -1 || (density > -4 && chance(index, 3) < 0.5)) return "minor";
  return density > -20 && index % 2 === 0 ? "track" : "path";
}

function smallClass(density: number): StreetClass {
  if (density > 0) return "minor";
  return density > -4 ? "track" : "path";
}

function blockUse(density: number, cells: number, luck: number): BlockUse {
  if (density <= 0) return luck < 0.45 ? "wood" : "field";
  if (luck < 0.03 && cells > 1) return "park";
  return luck > 0.94 ? "halls" : "homes";
}

/** Streets closer to a main road than this are merged with it. */
const BESIDE_M = 28;

function plan({ level, column, row }: District): DistrictPlan {
  const next = chances(level, column, row, 1);
  const left = column * DISTRICT;
  const top = row * DISTRICT;
  const side = DISTRICT + 1;
  // Row by row, with one more crossing than cells on each side: the last ones are also the first
  // of the next district, so streets meet there.
  const grid = Array.from({ length: side * side }, (_, at) =>
    crossing(level, left + (at % side), top + Math.floor(at / side)),
  );
  const place = (u: number, v: number): Point => {
    // The far edge belongs to the last cell; unclamped, u = DISTRICT would take a corner from the
    // next row of the grid.
    const i = Math.min(DISTRICT - 1, Math.floor(u));
    const j = Math.min(DISTRICT - 1, Math.floor(v));
    const [a, b] = [grid[j * side + i]!, grid[j * side + i + 1]!];
    const [c, d] = [grid[(j + 1) * side + i]!, grid[(j + 1) * side + i + 1]!];
    const [p, q] = [u - i, v - j];
    const between = (axis: 0 | 1) =>
      (a[axis] * (1 - p) + b[axis] * p) * (1 - q) + (c[axis] * (1 - p) + d[axis] * p) * q;
    return [between(0), between(1)];
  };
  const box = boxOf(grid);
  const middle = place(DISTRICT / 2, DISTRICT / 2);
  const { density, town } = surroundings(middle);
  const widthM = mapWidthM(middle[1]);
  const isWater = waterIn(box);
  const wet = grid.map((point) => isWater(point, 12));
  const highways = highwaysIn(box, HIGHWAY_CLASSES).flatMap((highway) =>
    clipLine(courseOf(highway), box),
  );
  /** The points where streets join a main road. */
  const joints = grid.map((point) => {
    // The first road within reach is taken, which need not be the nearest.
    const near = highways.map((line) => nearestOn(line, point));
    return near.find(({ distance }) => distance < BESIDE_M / widthM)?.point;
  });

  const streets: Street[] = [];
  /** Adds a street. It is interrupted at water, and where a main road replaces it. */
  function street(kind: StreetClass, from: [number, number], to: [number, number], seed: number) {
    // Streets run right or down, so one difference is 0 and the walk steps through the grid by 1
    // or by a whole row.
    const steps = Math.max(to[0] - from[0], to[1] - from[1]);
    const stride = to[0] > from[0] ? 1 : side;
    const isNamed = kind !== "track" && kind !== "path";
    const name = isNamed ? streetName(town?.country, seed) : "";
    let points: Point[] = [];
    const end = () => {
      if (points.length > 1) streets.push({ class: kind, points, name });
      points = [];
    };
    for (let step = 0; step <= steps; step++) {
      const at = from[1] * side + from[0] + step * stride;
      if (wet[at]) {
        end();
        continue;
      }
      const before = step > 0 ? joints[at - stride] : undefined;
      // Two joints in a row mean that the road runs alongside, so this section is left out. With
      // joints at 2 and 3 of 5, the pieces are 0, 1, 2, joint 2 and joint 3, 3, 4, 5.
      if (joints[at] && before) {
        if (points.length > 1) points.push(before);
        end();
      } else if (before && points.length === 1 && step > 1) {
        points.unshift(before);
      }
      points.push(grid[at]!);
    }
    end();
  }
  // Streets keep their name over eight districts.
  street(borderClass(column, density), [0, 0], [0, DISTRICT], chance(level, column, row >> 3, 5));
  // The shift puts rows or columns 8 to 15 in one group with the same seed. The eastern and
  // southern borders are left to the next districts.
  street(borderClass(row, density), [0, 0], [DISTRICT, 0], chance(level, column >> 3, row, 6));

  const longest = longestBlock(density);
  const blocks: Block[] = [];
  const open = [{ left: 0, top: 0, right: DISTRICT, bottom: DISTRICT }];
  // The order in which pieces leave the stack fixes the order of the draws, and thus the whole
  // layout.
  for (let block = open.pop(); block; block = open.pop()) {
    const width = block.right - block.left;
    const height = block.bottom - block.top;
    const seed = next();
    // Some blocks of 4 to 16 cells become parks before they are small enough to stop.
    const isGreen = density > 0 && width * height <= 16 && width * height > 3 && next() < 0.03;
    if (isGreen || Math.max(width, height) <= longest) {
      const use = isGreen ? "park" : blockUse(density, width * height, next());
      blocks.push({ ...block, use, seed });
      continue;
    }
    const share = 0.35 + next() * 0.3;
    if (width > height || (width === height && next() < 0.5)) {
      // Both parts keep at least one cell, so the halving ends.
      const at = block.left + Math.max(1, Math.round(width * share));
      street(smallClass(density), [at, block.top], [at, block.bottom], seed);
      open.push({ ...block, right: at }, { ...block, left: at });
    } else {
      const at = block.top + Math.max(1, Math.round(height * share));
      street(smallClass(density), [block.left, at], [block.right, at], seed);
      open.push({ ...block, bottom: at }, { ...block, top: at });
    }
  }
  const cellM = widthM * 2 ** -level;
  return {
    place,
    cellM,
    metre: 1 / widthM,
    density,
    town,
    streets,
    blocks,
    highways,
    isWater,
  };
}

const known = new Map<string, DistrictPlan>();
const KEPT = 1500;

/** The streets and blocks of a district, with the streets on its western and northern border. */
export function planOf(district: District): DistrictPlan {
  const key = `${district.level}/${district.column}/${district.row}`;
  let found = known.get(key);
  if (!found) {
    found = plan(district);
    // Everything is dropped at once when there are too many plans. Callers share the kept objects
    // and must not change them; nearby.ts also keeps its shops by plan.
    if (known.size > KEPT) known.clear();
    known.set(key, found);
  }
  return found;
}
