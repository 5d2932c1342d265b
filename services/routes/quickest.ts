import TinyQueue from "tinyqueue";
import { mapWidthM, type Point } from "../earth/mercator.ts";
import { nearestOn, type Nearest } from "../earth/nearest.ts";
import { lengthM, type Link, type Network } from "./network.ts";
import type { Travel } from "./travel.ts";
import { distanceM } from "./ways.ts";

/** The place on a link that is nearest to where somebody is. */
type Spot = Nearest & { link: Link; offM: number };

/** Further from any street nobody is led anywhere. */
const FURTHEST_OFF_M = 1500;

/** A heading allows for streets that bend away from it by at most this. */
const HEADING_TOLERANCE_DEG = 60;
/** Somebody on the move is on a street no further off than this. */
const BESIDE_M = 35;

/** From a spot to the end of its link at `a`, or at `b`. */
function wayOut({ link, index, point }: Spot, end: "a" | "b"): Point[] {
  return end === "a"
    ? [point, ...link.points.slice(0, index + 1).reverse()]
    : [point, ...link.points.slice(index + 1)];
}

/** Gives each crossing a number that it shares with all that can be reached from it. */
function findIslands({ crossings, linksAt }: Network, isOpen: (link: Link) => boolean): Int32Array {
  const islands = new Int32Array(crossings.length).fill(-1);
  for (const start of crossings.keys()) {
    if (islands[start] !== -1) continue;
    islands[start] = start;
    const open = [start];
    for (let at = open.pop(); at !== undefined; at = open.pop()) {
      for (const link of linksAt[at]!) {
        const next = link.a === at ? link.b : link.a;
        if (islands[next] !== -1 || !isOpen(link)) continue;
        islands[next] = start;
        open.push(next);
      }
    }
  }
  return islands;
}

type Spots = Map<number, Spot>;

/** The nearest spot on each island of streets, of those that will do. */
function spotsNear(
  place: Point,
  links: Link[],
  islands: Int32Array,
  willDo: (spot: Spot) => boolean = () => true,
): Spots {
  const spots: Spots = new Map();
  const widthM = mapWidthM(place[1]);
  for (const link of links) {
    const nearest = nearestOn(link.points, place);
    const spot = { ...nearest, link, offM: nearest.distance * widthM };
    const island = islands[link.a]!;
    const nearestM = Math.min(FURTHEST_OFF_M, spots.get(island)?.offM ?? Infinity);
    if (spot.offM < nearestM && willDo(spot)) spots.set(island, spot);
  }
  return spots;
}

/** On the nearest streets that join both. */
function joinedSpots(from: Spots, to: Spots): [Spot, Spot] | null {
  let best: [Spot, Spot] | null = null;
  for (const [island, start] of from) {
    const end = to.get(island);
    if (end && (!best || start.offM + end.offM < best[0].offM + best[1].offM)) best = [start, end];
  }
  return best;
}

function headingOf([from, to]: Point[]): number {
  return (Math.atan2(to![0] - from![0], from![1] - to![1]) * 180) / Math.PI;
}

function isAhead(way: Point[], headingDeg: number): boolean {
  if (way.length < 2) return false;
  const turnDeg = Math.abs(((headingOf(way) - headingDeg + 540) % 360) - 180);
  return turnDeg <= HEADING_TOLERANCE_DEG;
}

export type Course = { points: Point[]; distanceM: number; durationS: number };

/**
 * The quickest way between two places, or null. Streets that don't lead there are left out before the
 * search begins: it never has to look at all there are.
 */
export function findQuickest(
  network: Network,
  { kmh, crossingS }: Travel,
  from: Point,
  to: Point,
  headingDeg: number | null,
): Course | null {
  const isOpen = (link: Link) => kmh[link.class] !== undefined;
  const links = network.links.filter(isOpen);
  const islands = findIslands(network, isOpen);
  const isFree = (way: Point[]) => headingDeg === null || isAhead(way, headingDeg);
  const isUnderWay = (spot: Spot) =>
    headingDeg === null ||
    (spot.offM < BESIDE_M && (isFree(wayOut(spot, "a")) || isFree(wayOut(spot, "b"))));
  const spots = joinedSpots(
    spotsNear(from, links, islands, isUnderWay),
    spotsNear(to, links, islands),
  );
  if (!spots) return null;
  const [start, goal] = spots;
  const secondsOn = (link: Link, metres: number) => (metres * 3.6) / kmh[link.class]!;

  // A whole way from the side of the road to the next one takes at least this long.
  const goalWidthM = Math.min(mapWidthM(from[1]), mapWidthM(to[1])) * 0.98;
  const fastest = Math.max(...links.map((link) => kmh[link.class]!)) / 3.6;
  const leastS = ([x, y]: Point) =>
    (Math.hypot(x - goal.point[0], y - goal.point[1]) * goalWidthM) / fastest;

  type Step = { at: number; seconds: number; atLeastS: number; points: Point[]; before?: Step };
  const queue = new TinyQueue<Step>([], (one, other) => one.atLeastS - other.atLeastS);
  const reached = new Map<number, number>();
  const push = (step: Omit<Step, "atLeastS">) => {
    if (step.seconds >= (reached.get(step.at) ?? Infinity)) return;
    reached.set(step.at, step.seconds);
    queue.push({ ...step, atLeastS: step.seconds + leastS(network.crossings[step.at]!) });
  };

  const GOAL = -1;
  const arrive = (points: Point[], seconds: number, before?: Step) => {
    if (seconds >= (reached.get(GOAL) ?? Infinity)) return;
    reached.set(GOAL, seconds);
    queue.push({ at: GOAL, seconds, atLeastS: seconds, points, before });
  };

  for (const end of ["a", "b"] as const) {
    const out = wayOut(start, end);
    if (!isFree(out)) continue;
    push({ at: start.link[end], seconds: secondsOn(start.link, lengthM(out)), points: out });
  }
  if (start.link === goal.link) {
    const isForward = start.index < goal.index || (start.index === goal.index && isNearer());
    const between = isForward
      ? start.link.points.slice(start.index + 1, goal.index + 1)
      : start.link.points.slice(goal.index + 1, start.index + 1).reverse();
    const direct = [start.point, ...between, goal.point];
    if (isFree(direct)) arrive(direct, secondsOn(start.link, lengthM(direct)));
  }
  function isNearer(): boolean {
    const a = start.link.points[start.index]!;
    return distanceM(a, start.point) <= distanceM(a, goal.point);
  }

  for (let step = queue.pop(); step; step = queue.pop()) {
    if (step.at === GOAL) return toCourse(step);
    if (step.seconds > reached.get(step.at)!) continue;
    for (const end of ["a", "b"] as const) {
      if (goal.link[end] !== step.at) continue;
      const points = wayOut(goal, end).reverse();
      arrive(points, step.seconds + secondsOn(goal.link, lengthM(points)), step);
    }
    for (const link of network.linksAt[step.at]!) {
      // Nobody who is on the move turns round on the street.
      if (!isOpen(link) || (headingDeg !== null && link === start.link)) continue;
      const isForward = link.a === step.at;
      push({
        at: isForward ? link.b : link.a,
        seconds: step.seconds + secondsOn(link, link.lengthM) + crossingS,
        points: isForward ? link.points : link.points.toReversed(),
        before: step,
      });
    }
  }
  return null;

  function toCourse(last: Step): Course {
    const parts: Point[][] = [];
    for (let step: Step | undefined = last; step; step = step.before) parts.push(step.points);
    const points = parts
      .reverse()
      .flat()
      .filter((point, index, all) => {
        const before = all[index - 1];
        return !before || point[0] !== before[0] || point[1] !== before[1];
      });
    return { points, distanceM: lengthM(points), durationS: last.seconds };
  }
}
