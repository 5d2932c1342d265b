import { mapWidthM, type Point } from "../earth/mercator.ts";
import { nearestOn, type Nearest } from "../earth/nearest.ts";
import type { Link, Network } from "./network.ts";

/** The point on a link that is nearest to the start or the destination. */
export type Spot = Nearest & { link: Link; offM: number };

/** Largest distance between a place and its nearest street. */
const FURTHEST_OFF_M = 1500;

/**
 * Numbers the connected components of the network: crossings with the same number can reach each
 * other.
 */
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

/**
 * The start and the end of a route, on the nearest streets that are connected. Null if there are
 * none, which spares a search without a result.
 */
export function findSpots(
  network: Network,
  isOpen: (link: Link) => boolean,
  from: Point,
  to: Point,
  mayStart: (spot: Spot) => boolean,
): [start: Spot, goal: Spot] | null {
  const islands = findIslands(network, isOpen);
  const links = network.links.filter(isOpen);
  const nearest = (place: Point, willDo: (spot: Spot) => boolean) => {
    const spots = new Map<number, Spot>();
    const widthM = mapWidthM(place[1]);
    for (const link of links) {
      const found = nearestOn(link.points, place);
      const spot = { ...found, link, offM: found.distance * widthM };
      const island = islands[link.a]!;
      const nearestM = Math.min(FURTHEST_OFF_M, spots.get(island)?.offM ?? Infinity);
      if (spot.offM < nearestM && willDo(spot)) spots.set(island, spot);
    }
    return spots;
  };
  const goals = nearest(to, () => true);
  let best: [Spot, Spot] | null = null;
  for (const [island, start] of nearest(from, mayStart)) {
    const goal = goals.get(island);
    if (!goal) continue;
    if (!best || start.offM + goal.offM < best[0].offM + best[1].offM) best = [start, goal];
  }
  return best;
}
