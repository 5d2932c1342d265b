import Flatbush from "flatbush";
import { boxOf, distanceM, type Point } from "../earth/mercator.ts";
import { takeTurns } from "./takeTurns.ts";
import { type Way, type WayClass } from "./ways.ts";

/** An edge of the road network, from one crossing to the next. */
export type Link = {
  class: WayClass;
  points: Point[];
  lengthM: number;
  /** The crossings at both ends. */
  a: number;
  b: number;
};

export type Network = {
  crossings: Point[];
  links: Link[];
  /** The links that meet at each crossing. */
  linksAt: Link[][];
};

/** Number of segments that share one bounding box. */
const RUN = 8;

/** Tolerance for rounding errors where a street ends on a road. */
const TOUCH = 1e-6;

/** Roads that cross motorways at a junction. All others pass them by bridges. */
const HAS_RAMPS = new Set<WayClass>(["motorway", "trunk", "primary", "secondary"]);

function mayMeet(one: Way, other: Way): boolean {
  const hasMotorway = one.class === "motorway" || other.class === "motorway";
  return !hasMotorway || (HAS_RAMPS.has(one.class) && HAS_RAMPS.has(other.class));
}

/** The intersection of two segments, as a share of the length of each; null without one. */
function meeting(a: Point, b: Point, c: Point, d: Point): [number, number] | null {
  const [abX, abY, cdX, cdY] = [b[0] - a[0], b[1] - a[1], d[0] - c[0], d[1] - c[1]];
  const turn = abX * cdY - abY * cdX;
  if (turn === 0) return null;
  const [acX, acY] = [c[0] - a[0], c[1] - a[1]];
  const shares = [(acX * cdY - acY * cdX) / turn, (acX * abY - acY * abX) / turn] as const;
  if (!shares.every((share) => share >= -TOUCH && share <= 1 + TOUCH)) return null;
  return [Math.max(0, Math.min(1, shares[0])), Math.max(0, Math.min(1, shares[1]))];
}

/** The crossings of each way, as indexes of its points with a fraction. */
async function findCrossings(ways: Way[]): Promise<Map<Way, number[]>> {
  const found = new Map(
    ways.map((way) => [way, way.isStreet ? [...way.points.keys()] : [0, way.points.length - 1]]),
  );
  const runs = ways.flatMap((way) => {
    if (way.isStreet) return [];
    const count = Math.ceil((way.points.length - 1) / RUN);
    return Array.from({ length: count }, (_, run) => ({ way, start: run * RUN }));
  });
  if (runs.length === 0) return found;
  const boxes = new Flatbush(runs.length);
  for (const { way, start } of runs) {
    const box = boxOf(way.points.slice(start, start + RUN + 1));
    boxes.add(box.minX, box.minY, box.maxX, box.maxY);
  }
  boxes.finish();

  function cross(way: Way, start: number, end: number) {
    const box = boxOf(way.points.slice(start, end + 1));
    for (const index of boxes.search(box.minX, box.minY, box.maxX, box.maxY)) {
      const other = runs[index]!;
      const isSeenTwice = !way.isStreet && way.points === other.way.points;
      if (isSeenTwice || !mayMeet(way, other.way)) continue;
      const last = Math.min(other.start + RUN, other.way.points.length - 1);
      for (let i = start; i < end; i++) {
        for (let j = other.start; j < last; j++) {
          const [a, b] = [way.points[i]!, way.points[i + 1]!];
          const shares = meeting(a, b, other.way.points[j]!, other.way.points[j + 1]!);
          if (!shares) continue;
          found.get(way)!.push(i + shares[0]);
          if (way.isStreet) found.get(other.way)!.push(j + shares[1]);
        }
      }
    }
  }
  const turn = takeTurns();
  for (const way of ways) {
    if (way.isStreet) cross(way, 0, way.points.length - 1);
    await turn();
  }
  for (const { way, start } of runs) {
    cross(way, start, Math.min(start + RUN, way.points.length - 1));
    await turn();
  }
  return found;
}

function pointAt(points: Point[], position: number): Point {
  const index = Math.floor(position);
  const share = position - index;
  const from = points[index]!;
  if (share === 0) return from;
  const to = points[index + 1]!;
  return [from[0] + (to[0] - from[0]) * share, from[1] + (to[1] - from[1]) * share];
}

export function lengthM(points: Point[]): number {
  let sum = 0;
  for (let index = 1; index < points.length; index++) {
    sum += distanceM(points[index - 1]!, points[index]!);
  }
  return sum;
}

/** Crossings are merged on a grid with this many cells per map width, about half a metre each. */
const SAME = 2 ** 26;

/** Builds the road network from ways that cross. */
export async function joinWays(ways: Way[]): Promise<Network> {
  const crossings: Point[] = [];
  const links: Link[] = [];
  const linksAt: Link[][] = [];
  const known = new Map<number, number>();
  function crossingAt(point: Point): number {
    const key = Math.round(point[0] * SAME) * SAME + Math.round(point[1] * SAME);
    let crossing = known.get(key);
    if (crossing === undefined) {
      crossing = crossings.push(point) - 1;
      linksAt.push([]);
      known.set(key, crossing);
    }
    return crossing;
  }
  const turn = takeTurns();
  for (const [way, positions] of await findCrossings(ways)) {
    positions.sort((one, other) => one - other);
    let start = positions[0]!;
    let a = crossingAt(pointAt(way.points, start));
    for (const end of positions) {
      const b = crossingAt(pointAt(way.points, end));
      if (b === a) continue;
      const between = way.points.slice(Math.floor(start) + 1, Math.ceil(end));
      const points = [crossings[a]!, ...between, crossings[b]!];
      const link = { class: way.class, points, lengthM: lengthM(points), a, b };
      links.push(link);
      linksAt[a]!.push(link);
      linksAt[b]!.push(link);
      [start, a] = [end, b];
    }
    await turn();
  }
  return { crossings, links, linksAt };
}
