import { chances } from "../earth/chance.ts";
import type { Point } from "../earth/mercator.ts";
import { crossing, DISTRICT, type District } from "./lattice.ts";
import { urbanity } from "./urbanity.ts";

export type StreetClass = "primary" | "secondary" | "tertiary" | "minor" | "service" | "track";

export type Street = { class: StreetClass; points: Point[] };

type Block = { left: number; top: number; right: number; bottom: number };

/** Every so many districts, their border is a greater road. */
const BORDER_CLASSES = [
  { every: 16, class: "primary" },
  { every: 4, class: "secondary" },
  { every: 2, class: "tertiary" },
] as const;

/** Blocks are halved until they are no larger than this many cells, by how built-up the place is. */
function largestBlock(density: number): number {
  if (density > 0.6) return 2;
  if (density > 0.1) return 3;
  return density > 0 ? 6 : 9;
}

const known = new Map<string, Street[]>();
const DISTRICTS_KEPT = 4000;

function lay(district: District): Street[] {
  const { level, column, row } = district;
  const next = chances(level, column, row, 1);
  const left = column * DISTRICT;
  const top = row * DISTRICT;
  const density = urbanity(crossing(level, left + DISTRICT / 2, top + DISTRICT / 2));
  const largest = largestBlock(density);
  const streets: Street[] = [];
  const street = (kind: StreetClass, from: number[], to: number[]) => {
    const points: Point[] = [];
    const steps = Math.max(to[0]! - from[0]!, to[1]! - from[1]!);
    for (let step = 0; step <= steps; step++) {
      const along = (axis: number) => from[axis]! + (to[axis]! > from[axis]! ? step : 0);
      points.push(crossing(level, along(0), along(1)));
    }
    streets.push({ class: kind, points });
  };
  const small: StreetClass = density > 0 ? "minor" : "track";
  const border = (index: number) =>
    BORDER_CLASSES.find(({ every }) => index % every === 0)?.class ?? "minor";
  street(border(column), [left, top], [left, top + DISTRICT]);
  street(border(row), [left, top], [left + DISTRICT, top]);

  const blocks: Block[] = [{ left, top, right: left + DISTRICT, bottom: top + DISTRICT }];
  for (let block = blocks.pop(); block; block = blocks.pop()) {
    const width = block.right - block.left;
    const height = block.bottom - block.top;
    if (Math.max(width, height) <= largest) continue;
    const share = 0.35 + next() * 0.3;
    if (width > height || (width === height && next() < 0.5)) {
      const at = block.left + Math.max(1, Math.round(width * share));
      street(small, [at, block.top], [at, block.bottom]);
      blocks.push({ ...block, right: at }, { ...block, left: at });
    } else {
      const at = block.top + Math.max(1, Math.round(height * share));
      street(small, [block.left, at], [block.right, at]);
      blocks.push({ ...block, bottom: at }, { ...block, top: at });
    }
  }
  return streets;
}

/** The streets of a district, with those on its western and northern border. */
export function streetsOf(district: District): Street[] {
  const key = `${district.level}/${district.column}/${district.row}`;
  let streets = known.get(key);
  if (!streets) {
    streets = lay(district);
    if (known.size > DISTRICTS_KEPT) known.clear();
    known.set(key, streets);
  }
  return streets;
}
