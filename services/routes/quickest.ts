import TinyQueue from "tinyqueue";
import { distanceM, mapWidthM, type Point } from "../earth/mercator.ts";
import { lengthM, type Link, type Network } from "./network.ts";
import { findSpots, type Spot } from "./spots.ts";
import type { Travel } from "./travel.ts";

/** Largest angle between the user's heading and the first street. */
const HEADING_TOLERANCE_DEG = 60;
/** Largest distance from a street at which a moving user counts as being on it. */
const BESIDE_M = 35;
/** Sharper bends count as turns. */
const TURN_DEG = 40;

type End = "a" | "b";
const ENDS: End[] = ["a", "b"];

/** Bearing of the first or the last segment of a line. */
function headingOf(points: Point[], isLast = false): number {
  const [from, to] = isLast ? points.slice(-2) : points;
  return (Math.atan2(to![0] - from![0], from![1] - to![1]) * 180) / Math.PI;
}

function turnDeg(fromDeg: number, toDeg: number): number {
  return Math.abs(((toDeg - fromDeg + 540) % 360) - 180);
}

function isAhead(way: Point[], headingDeg: number): boolean {
  return way.length > 1 && turnDeg(headingDeg, headingOf(way)) <= HEADING_TOLERANCE_DEG;
}

/** The part of a street between a place on it and one of its ends. */
function wayOut({ link, index, point }: Spot, end: End): Point[] {
  const rest =
    end === "a" ? link.points.slice(0, index + 1).reverse() : link.points.slice(index + 1);
  const [first] = rest;
  return first![0] === point[0] && first![1] === point[1] ? rest : [point, ...rest];
}

/** The points between two spots on the same link. */
function wayBetween(start: Spot, goal: Spot): Point[] {
  const { points } = start.link;
  const corner = points[start.index]!;
  const isForward =
    start.index === goal.index
      ? distanceM(corner, start.point) <= distanceM(corner, goal.point)
      : start.index < goal.index;
  const between = isForward
    ? points.slice(start.index + 1, goal.index + 1)
    : points.slice(goal.index + 1, start.index + 1).reverse();
  return [start.point, ...between, goal.point];
}

/** A step of the search. The last one ends at the goal instead of a crossing. */
type Step = {
  at: number | null;
  points: Point[];
  seconds: number;
  /** Duration so far plus a lower bound for the rest. */
  atLeastS: number;
  before?: Step | undefined;
};

export type Course = { points: Point[]; distanceM: number; durationS: number };

function toCourse(last: Step): Course {
  const parts: Point[][] = [];
  for (let step: Step | undefined = last; step; step = step.before) parts.push(step.points);
  const points = parts.reverse().flatMap((part, index) => (index > 0 ? part.slice(1) : part));
  return { points, distanceM: lengthM(points), durationS: last.seconds };
}

/**
 * The quickest route between two places (A*); null without one. With a heading, the route doesn't
 * start with a U-turn.
 */
export function findQuickest(
  network: Network,
  { kmh, crossingS, turnS }: Travel,
  from: Point,
  to: Point,
  headingDeg: number | null,
): Course | null {
  const isOpen = (link: Link) => kmh[link.class] !== undefined;
  const isFree = (way: Point[]) => headingDeg === null || isAhead(way, headingDeg);
  const mayStart = (spot: Spot) =>
    headingDeg === null ||
    (spot.offM < BESIDE_M && ENDS.some((end) => isAhead(wayOut(spot, end), headingDeg)));
  const spots = findSpots(network, isOpen, from, to, mayStart);
  if (!spots) return null;
  const [start, goal] = spots;

  const secondsOn = (link: Link, metres: number) => (metres * 3.6) / kmh[link.class]!;
  const fastest = Math.max(...Object.values(kmh)) / 3.6;
  // The map's scale grows towards the poles. The factor allows for routes that pass nearer to a
  // pole than both ends.
  const widthM = Math.min(mapWidthM(from[1]), mapWidthM(to[1])) * 0.98;
  const leastS = ([x, y]: Point) =>
    (Math.hypot(x - goal.point[0], y - goal.point[1]) * widthM) / fastest;

  const queue = new TinyQueue<Step>([], (one, other) => one.atLeastS - other.atLeastS);
  /**
   * Best durations by link and direction, since turns depend on the link by which a crossing is
   * reached.
   */
  const reached = { a: new Map<Link, number>(), b: new Map<Link, number>() };
  function goTo(end: End, link: Link, points: Point[], seconds: number, before?: Step) {
    if (seconds >= (reached[end].get(link) ?? Infinity)) return;
    reached[end].set(link, seconds);
    const at = link[end];
    const atLeastS = seconds + leastS(network.crossings[at]!);
    queue.push({ at, points, seconds, atLeastS, before });
  }
  function arrive(points: Point[], seconds: number, before?: Step) {
    queue.push({ at: null, points, seconds, atLeastS: seconds, before });
  }

  for (const end of ENDS) {
    const out = wayOut(start, end);
    if (isFree(out)) goTo(end, start.link, out, secondsOn(start.link, lengthM(out)));
  }
  if (start.link === goal.link) {
    const direct = wayBetween(start, goal);
    if (isFree(direct)) arrive(direct, secondsOn(start.link, lengthM(direct)));
  }
  for (let step = queue.pop(); step; step = queue.pop()) {
    if (step.at === null) return toCourse(step);
    for (const end of ENDS) {
      if (goal.link[end] !== step.at) continue;
      const last = wayOut(goal, end).reverse();
      arrive(last, step.seconds + secondsOn(goal.link, lengthM(last)), step);
    }
    const comingDeg = step.points.length > 1 ? headingOf(step.points, true) : null;
    for (const link of network.linksAt[step.at]!) {
      // A moving user doesn't make a U-turn on the street.
      if (!isOpen(link) || (headingDeg !== null && link === start.link)) continue;
      const end = link.a === step.at ? "b" : "a";
      const points = end === "b" ? link.points : link.points.toReversed();
      const isTurn = comingDeg !== null && turnDeg(comingDeg, headingOf(points)) > TURN_DEG;
      const seconds = step.seconds + secondsOn(link, link.lengthM) + crossingS;
      goTo(end, link, points, seconds + (isTurn ? turnS : 0), step);
    }
  }
  return null;
}
