import { distanceBetween, isPosition } from "@/geo/geodesy";
import { nearestBetween, passesNear, type TrailSpot } from "./trailPasses";
import { lerpPoint, type PathIndex } from "./trailPath";
import type { TrailEnd, TrailProjection } from "./trailProjection";
import type { LatLng } from "@/geo/types";

/** A trail, and the end to which its user goes. */
export interface GuidingTrail {
  /** At least two. */
  points: readonly LatLng[];
  pathIndex: PathIndex;
  destination: TrailEnd;
}

/** A candidate position on the trail, which may pass the same place more than once. */
interface Leg extends TrailSpot {
  /** Evidence against this leg, in metres walked the wrong way; 0 for the likeliest one. */
  doubtM: number;
  /** It has touched the leg that the user is on, and has not been clearly apart since. */
  isBeside: boolean;
}

/** Where the user stands on the trail, and what the next match has to know. */
export interface TrailMatch extends TrailProjection {
  legs: readonly Leg[];
  leg: Leg;
  /** Smoothed position: it moves only when a fix is farther away than the accuracy. */
  anchor: LatLng;
}

const LEAST_ACCURACY_M = 5;
/** How much farther away than the nearest leg another one may be, apart from the accuracy. */
const REACH_M = 30;
/** A leg goes on where it was, give or take what the user has moved and this. */
const CONTINUED_M = 25;
/** Legs of one path, as recorded twice, lie nearer together; hairpins don't. */
const TOUCHING_M = 7;
const APART_M = 20;
const NEW_LEG_DOUBT_M = 5;
/** Legs with less doubt are about equal: the one nearer to the destination counts. */
const EQUAL_DOUBT_M = 10;
/** With more than this the user has left the leg. */
const LEFT_DOUBT_M = 20;
/** Older evidence is forgotten: this much turns the likeliest leg into the least likely. */
const MAX_DOUBT_M = 40;
/** Weighs the distance to a leg against the direction in which it is walked. */
const DISTANCE_WEIGHT = 0.5;
/** The most that one position proves, as metres walked. */
const MAX_STEP_M = 10;

/**
 * Places the user on the trail. Where legs lie side by side, the way that the user has gone tells
 * them apart, and where nothing does, the leg nearer to the destination counts: nobody is led into a
 * dead end that the trail only visits. Null for a position that can't be placed.
 */
export function matchTrail(
  trail: GuidingTrail,
  position: LatLng,
  accuracyM: number | null,
  before: TrailMatch | null,
): TrailMatch | null {
  const { points, pathIndex } = trail;
  if (points.length < 2 || !isPosition(position)) return null;
  const errorM = Math.max(LEAST_ACCURACY_M, accuracyM ?? 0);
  const anchor = before ? drag(before.anchor, position, errorM) : position;
  const { legs, leg } =
    before && anchor === before.anchor ? before : findLeg(trail, anchor, errorM, before);
  const reachM = LEAST_ACCURACY_M + 1.5 * distanceBetween(anchor, position);
  const [fromM, toM] = [leg.alongM - reachM, leg.alongM + reachM];
  const { index, t, alongM } = nearestBetween(points, pathIndex, position, fromM, toM);
  const point = spotPoint(points, { index, t });
  const crossTrackM = distanceBetween(position, point);
  return { index, t, point, crossTrackM, alongM, legs, leg, anchor };
}

/**
 * The first match of a visit. Where legs lie side by side, the one that continues the saved segment
 * of the last visit counts, until the way walked speaks against it.
 */
export function recallMatch(
  trail: GuidingTrail,
  position: LatLng,
  accuracyM: number | null,
  lastIndex: number | null,
): TrailMatch | null {
  const first = matchTrail(trail, position, accuracyM, null);
  const lastM = lastIndex === null ? undefined : trail.pathIndex.cumulative[lastIndex];
  if (!first || lastM === undefined) return first;
  const fromLastM = (leg: Leg) => Math.abs(leg.alongM - lastM);
  const recalled = first.legs.reduce((a, b) => (fromLastM(b) < fromLastM(a) ? b : a));
  const legs = first.legs.map((leg) => ({
    ...leg,
    doubtM: leg === recalled ? 0 : Math.max(leg.doubtM, LEFT_DOUBT_M),
  }));
  const leg = legs[first.legs.indexOf(recalled)]!;
  return matchTrail(trail, position, accuracyM, { ...first, legs, leg });
}

function drag(from: LatLng, to: LatLng, leashM: number): LatLng {
  const distanceM = distanceBetween(from, to);
  return distanceM <= leashM ? from : lerpPoint(from, to, 1 - leashM / distanceM);
}

function spotPoint(points: readonly LatLng[], { index, t }: Pick<TrailSpot, "index" | "t">) {
  return lerpPoint(points[index]!, points[index + 1]!, t);
}

function findLeg(
  { points, pathIndex, destination }: GuidingTrail,
  anchor: LatLng,
  errorM: number,
  before: TrailMatch | null,
): Pick<TrailMatch, "legs" | "leg"> {
  const movedM = before ? distanceBetween(before.anchor, anchor) : MAX_STEP_M;
  const isNearer = (a: Leg, b: Leg) =>
    destination === "end" ? a.alongM > b.alongM : a.alongM < b.alongM;

  const knownM = before ? distanceBetween(before.point, anchor) : Infinity;
  const passes = passesNear(points, pathIndex, anchor, REACH_M + errorM, knownM);
  const nearestM = Math.min(...passes.map(({ distanceM }) => distanceM));
  const legs = passes.map((pass): Leg => {
    const farther = (pass.distanceM ** 2 - nearestM ** 2) / (2 * errorM ** 2);
    const leg = { ...pass, doubtM: before ? NEW_LEG_DOUBT_M : 0, isBeside: !before };
    const earlier = before ? continued(before.legs, pass, movedM) : [];
    if (earlier.length > 0) {
      leg.isBeside = earlier.some(({ isBeside }) => isBeside);
      leg.doubtM = Math.min(
        ...earlier.map(({ alongM, doubtM }) => {
          const forwardM = destination === "end" ? pass.alongM - alongM : alongM - pass.alongM;
          const walkedM = Math.max(-movedM, Math.min(movedM, forwardM));
          return doubtM + (Math.abs(forwardM - walkedM) - walkedM) / 2;
        }),
      );
    }
    leg.doubtM += DISTANCE_WEIGHT * Math.min(movedM, MAX_STEP_M) * farther;
    return leg;
  });
  const leastM = Math.min(...legs.map(({ doubtM }) => doubtM));
  for (const leg of legs) leg.doubtM = Math.min(MAX_DOUBT_M, leg.doubtM - leastM);

  const current = before && leastDoubted(continued(legs, before.leg, movedM));
  for (const leg of current ? legs : []) {
    const besideM = distanceBetween(spotPoint(points, leg), spotPoint(points, current!));
    if (besideM > APART_M) leg.isBeside = false;
    else if (besideM < TOUCHING_M && !leg.isBeside) {
      leg.isBeside = true;
      leg.doubtM = Math.min(leg.doubtM, current!.doubtM + NEW_LEG_DOUBT_M);
    }
  }

  const best = legs
    .filter(({ doubtM }) => doubtM <= EQUAL_DOUBT_M)
    .reduce((a, b) => (isNearer(b, a) ? b : a));
  const stays = current && current.doubtM <= LEFT_DOUBT_M && !isNearer(best, current);
  return { legs, leg: stays ? current : best };
}

/** The legs that go on where another one is, or was. */
function continued(legs: readonly Leg[], { alongM }: TrailSpot, movedM: number): Leg[] {
  return legs.filter((leg) => Math.abs(leg.alongM - alongM) <= movedM + CONTINUED_M);
}

function leastDoubted(legs: readonly Leg[]): Leg | null {
  return legs.reduce<Leg | null>((a, b) => (a && a.doubtM <= b.doubtM ? a : b), null);
}
