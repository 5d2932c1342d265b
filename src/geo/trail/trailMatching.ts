import { distanceBetween, isPosition } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { nearestBetween, passesNear, type TrailSpot } from "./trailPasses";
import { lerpPoint, type PathIndex } from "./trailPath";
import type { TrailEnd, TrailProjection } from "./trailProjection";

interface ProjectionOptions {
  /** The end of the trail to which the user goes; "end" by default. */
  destination?: TrailEnd;
  accuracyM?: number | null;
  /** The match of the previous fix. */
  previous?: TrailMatch | null;
  /** Without a previous match: the segment where the user was on an earlier visit. */
  hintIndex?: number | null;
  /** Without an accuracy, the nearest of this many segments before and after the hint counts. */
  window?: number;
  /** Without an accuracy, the hint is ignored if that segment is farther away. */
  hintTrustM?: number;
}

/** A trail and the end to which the user goes. */
interface DirectedTrail {
  points: readonly LatLng[];
  pathIndex: PathIndex;
  destination: TrailEnd;
}

/** A stretch of the trail near the user. A trail that passes the same place twice has two there. */
interface Leg extends TrailSpot {
  /** How unlikely it is that the user is on this leg: mostly metres moved against its direction. */
  costM: number;
  /** Whether the leg has met the user's own one, and the two have not separated since. */
  isConnected: boolean;
}

/** The user's position on the trail, with the state that the next match needs. */
export interface TrailMatch extends TrailProjection {
  /** All legs near the user. */
  legs: readonly Leg[];
  /** The one that the user is on. */
  leg: Leg;
  /** The smoothed position: it moves only when a fix is farther away than its error. */
  anchor: LatLng;
}

// How a match works: each leg near the user has a cost. It grows with every fix that contradicts the leg, by its distance
// or by the direction in which the user moves, as in a hidden Markov model. Of the legs with nearly the lowest cost, the
// one nearer to the destination counts. The values below depend on one another: after a change to one, try the walks of
// the tests in both directions.

/** The least error assumed for a fix. */
const MIN_ACCURACY_M = 5;
/** Legs up to this much farther away than the nearest one are compared, plus the fix's error. */
const SEARCH_MARGIN_M = 30;
/** Two spots this close along the trail, plus the way that the user may have walked, are on the same leg. */
const SAME_LEG_M = 35;
/** With its bends, the way along a leg is up to this many times longer than the straight distance moved. */
const MAX_DETOUR = 3;
/** Legs closer together than this are one path that the trail uses twice. */
const SAME_PATH_M = 7;
/** Legs farther apart than this are separate paths, such as those of a hairpin bend. */
const SEPARATE_PATH_M = 20;
const NEW_LEG_COST_M = 5;
/** Legs with a lower cost count as equally likely: the one nearer to the destination is taken. */
const EQUAL_COST_M = 20;
/** Minimum cost of the other legs when the user's earlier place on the trail makes one leg the likeliest. */
const OTHER_LEG_COST_M = 30;
/**
 * On the way to the end, legs this much further along than the likeliest one are ignored: they would skip a summit or
 * a loop. A shorter detour counts as a wrong turn that was recorded, and is skipped.
 */
const MAX_WRONG_TURN_M = 500;
/** The upper limit of a cost, so that a few new fixes can outweigh all older ones. */
const MAX_COST_M = 40;
/** Weight of the distance to a leg against the direction of travel. */
const DISTANCE_WEIGHT = 0.5;
/** The longest movement that one fix counts for. */
const MAX_STEP_M = 10;
/**
 * A fix farther than this many times its error from the smoothed position isn't noise: the smoothed
 * position jumps there.
 */
const MOVED_ERRORS = 2;
/**
 * On the trail, legs up to this much farther away than the nearest one are possible, too, since fixes
 * are often farther off than reported.
 */
const ON_TRAIL_MARGIN_M = 8;

/**
 * The user's position on the trail. Where several legs lie within the fix's error, the direction of
 * travel decides, and without one the leg nearer to the destination, so that nobody is led into a
 * dead end that the trail visits on its way. Null for an invalid position or no points.
 */
export function projectOntoTrail(
  points: readonly LatLng[],
  pathIndex: PathIndex,
  position: LatLng,
  options: ProjectionOptions = {},
): TrailMatch | null {
  const { destination = "end", accuracyM, previous = null, hintIndex } = options;
  if (points.length === 0 || !isPosition(position)) return null;
  if (points.length === 1) {
    const twice = [points[0]!, points[0]!];
    return projectOntoTrail(twice, { cumulative: [0, 0], totalM: 0 }, position, options);
  }
  const trail = { points, pathIndex, destination };
  const errorM = Math.max(MIN_ACCURACY_M, accuracyM ?? 0);
  const match = matchFix(trail, position, errorM, previous);
  const { cumulative } = pathIndex;
  if (previous || hintIndex == null || cumulative[hintIndex] === undefined) return match;
  if (accuracyM != null) {
    const preferred = preferLegAt(match, cumulative[hintIndex], errorM);
    return matchFix(trail, position, errorM, preferred);
  }

  const { window = 64, hintTrustM = 100 } = options;
  const fromM = cumulative[Math.max(0, hintIndex - window)]!;
  const toM = cumulative[hintIndex + window + 1] ?? Infinity;
  const spot = nearestBetween(points, pathIndex, position, fromM, toM);
  if (spot.distanceM > hintTrustM) return match;
  const leg = { ...spot, costM: 0, isConnected: true };
  return matchFix(trail, position, errorM, { ...match, legs: [leg], leg });
}

function matchFix(
  trail: DirectedTrail,
  position: LatLng,
  errorM: number,
  previous: TrailMatch | null,
): TrailMatch {
  const { points, pathIndex } = trail;
  const anchor = previous ? moveAnchor(previous.anchor, position, errorM) : position;
  const { legs, leg } =
    previous && anchor === previous.anchor ? previous : findLeg(trail, anchor, errorM, previous);
  const reachM = MIN_ACCURACY_M + 1.5 * distanceBetween(anchor, position);
  const [fromM, toM] = [leg.alongM - reachM, leg.alongM + reachM];
  const { index, t, alongM } = nearestBetween(points, pathIndex, position, fromM, toM);
  const point = spotPoint(points, { index, t });
  const crossTrackM = distanceBetween(position, point);
  return { index, t, point, crossTrackM, alongM, legs, leg, anchor };
}

/** Makes the leg nearest to a distance along the trail the likeliest one, until the walk contradicts it. */
function preferLegAt(match: TrailMatch, hintM: number, errorM: number): TrailMatch {
  const offsetM = ({ alongM }: Leg) => Math.abs(alongM - hintM);
  const preferred = legsWithin(errorM, match.legs).reduce((a, b) =>
    offsetM(b) < offsetM(a) ? b : a,
  );
  const legs = match.legs.map((leg) => ({
    ...leg,
    costM: leg === preferred ? 0 : Math.max(leg.costM, OTHER_LEG_COST_M),
  }));
  return { ...match, legs, leg: legs[match.legs.indexOf(preferred)]! };
}

/** Makes the leg that the user is on the likeliest one, until the walk contradicts it. */
export function preferOwnLeg(match: TrailMatch): TrailMatch {
  return preferLegAt(match, match.leg.alongM, Infinity);
}

/** The anchor follows a fix at the distance of its error, which keeps it still while the user rests. */
function moveAnchor(from: LatLng, to: LatLng, errorM: number): LatLng {
  const distanceM = distanceBetween(from, to);
  if (distanceM > MOVED_ERRORS * errorM) return to;
  return distanceM <= errorM ? from : lerpPoint(from, to, 1 - errorM / distanceM);
}

function spotPoint(points: readonly LatLng[], { index, t }: Pick<TrailSpot, "index" | "t">) {
  return lerpPoint(points[index]!, points[index + 1]!, t);
}

function findLeg(
  { points, pathIndex, destination }: DirectedTrail,
  anchor: LatLng,
  errorM: number,
  previous: TrailMatch | null,
): Pick<TrailMatch, "legs" | "leg"> {
  const movedM = previous ? distanceBetween(previous.anchor, anchor) : MAX_STEP_M;
  const isNearer = (a: Leg, b: Leg) =>
    destination === "end" ? a.alongM > b.alongM : a.alongM < b.alongM;

  // In the flat projection of `passesNear`, which far from the trail differs from the true distance.
  const knownDistanceM = previous
    ? nearestBetween(points, pathIndex, anchor, previous.alongM, previous.alongM).distanceM
    : Infinity;
  const passes = passesNear(points, pathIndex, anchor, SEARCH_MARGIN_M + errorM, knownDistanceM);
  const nearestM = Math.min(...passes.map(({ distanceM }) => distanceM));
  const legs = passes.map((pass): Leg => {
    const farther = (pass.distanceM ** 2 - nearestM ** 2) / (2 * errorM ** 2);
    const leg = { ...pass, costM: previous ? NEW_LEG_COST_M : 0, isConnected: !previous };
    const earlier = previous ? legsAt(previous.legs, pass, movedM) : [];
    if (earlier.length > 0) {
      leg.isConnected = earlier.some(({ isConnected }) => isConnected);
      leg.costM = Math.min(
        ...earlier.map(({ alongM, costM }) => {
          const forwardM = destination === "end" ? pass.alongM - alongM : alongM - pass.alongM;
          return costM + walkCostM(forwardM, movedM);
        }),
      );
    }
    leg.costM += DISTANCE_WEIGHT * Math.min(movedM, MAX_STEP_M) * farther;
    return leg;
  });
  const minCostM = Math.min(...legs.map(({ costM }) => costM));
  for (const leg of legs) leg.costM = Math.min(MAX_COST_M, leg.costM - minCostM);

  const current = previous && cheapest(legsAt(legs, previous.leg, movedM));
  for (const leg of current ? legs : []) {
    const apartM = distanceBetween(spotPoint(points, leg), spotPoint(points, current!));
    if (apartM > SEPARATE_PATH_M) leg.isConnected = false;
    else if (apartM < SAME_PATH_M && !leg.isConnected) {
      leg.isConnected = true;
      leg.costM = Math.min(leg.costM, current!.costM + NEW_LEG_COST_M);
    }
  }

  const possible = legsWithin(errorM, legs);
  const likeliest = cheapest(possible)!;
  const maxCostM = likeliest.costM + EQUAL_COST_M;
  const maxAlongM = destination === "end" ? likeliest.alongM + MAX_WRONG_TURN_M : Infinity;
  const leg = possible
    .filter(({ costM, alongM }) => costM <= maxCostM && alongM <= maxAlongM)
    .reduce((a, b) => (isNearer(b, a) ? b : a));
  return { legs, leg };
}

/**
 * Cost of walking a distance along a leg, which is negative away from the destination. Walking towards the destination
 * lowers the cost, walking back raises it, and so does a longer way than the fixes have moved.
 */
function walkCostM(forwardM: number, movedM: number): number {
  const walkedM = Math.max(-movedM, Math.min(movedM, forwardM));
  return (Math.abs(forwardM - walkedM) - walkedM) / 2;
}

/** The legs within the fix's error. For a user who is off the trail, the nearest ones. */
function legsWithin(errorM: number, legs: readonly Leg[]): Leg[] {
  const nearestM = Math.min(...legs.map(({ distanceM }) => distanceM));
  const marginM = nearestM <= errorM ? ON_TRAIL_MARGIN_M : MIN_ACCURACY_M;
  const limitM = Math.max(errorM, nearestM + marginM);
  return legs.filter(({ distanceM }) => distanceM <= limitM);
}

/** The legs at about the same distance along the trail as a given one. */
function legsAt(legs: readonly Leg[], { alongM }: TrailSpot, movedM: number): Leg[] {
  const reachM = MAX_DETOUR * movedM + SAME_LEG_M;
  return legs.filter((leg) => Math.abs(leg.alongM - alongM) <= reachM);
}

function cheapest(legs: readonly Leg[]): Leg | null {
  return legs.reduce<Leg | null>((a, b) => (a && a.costM <= b.costM ? a : b), null);
}
