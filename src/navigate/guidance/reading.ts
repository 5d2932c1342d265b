import { distanceBetween, getBearing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { type Direction, directionAt } from "./direction";
import { arrived, estimateArrival, type EtaState } from "./eta";
import { nextProgress, INITIAL_PROGRESS, type Progress } from "./reached";
import {
  followTrail,
  type JoinPoint,
  INITIAL_TRAIL_MEMORY,
  type TrailFollowContext,
  type TrailMemory,
} from "./trailFollowing";
import {
  INITIAL_UNCERTAINTY,
  combinedSigma,
  headingErrorDeg,
  nextUncertainty,
  type Uncertainty,
} from "./uncertainty";

/** Orientation of the phone or, without a compass, the direction of travel. */
interface Attitude {
  /** True heading. */
  headingDeg: number;
  /** Compass accuracy, 0 to 3. */
  accuracy: number;
  /** The phone is held overhead, which mirrors left and right. */
  isSeenFromBelow: boolean;
}

/** Input of a guidance update. */
export interface Situation {
  target: LatLng & { accuracy?: number };
  /** The trail to follow; null to go straight to the target. */
  trail: TrailFollowContext | null;
  /** Average speed of a directions route; null on foot and without a route. */
  routeMps: number | null;
  user: LatLng;
  /** Accuracy of the user's position; null while unknown. */
  accuracyM: number | null;
  /** Time of the last position if it is older than 20 s; else null. */
  silentSinceMs: number | null;
  speedMps: number;
  /** Null without a heading. */
  attitude: Attitude | null;
  /** False if the phone has no working compass. */
  hasCompass: boolean;
  /** Time by `performance.now`. */
  nowMs: number;
  /** Wall-clock time, as shown to the user. */
  clockMs: number;
  /** Half angle of the uncertainty at which a dot replaces the arrow. */
  handoffDeg: number;
  /** Within this distance the target counts as reached. */
  arrivalFloorM: number;
  /** The arrival sequence runs. */
  isArriving: boolean;
  /** Values of the approach simulator, which replace the measured ones; null while it is off. */
  approach: Approach | null;
}

interface Approach {
  distanceM: number;
  /** Error of the position. */
  sigmaM: number;
}

/** State that is kept from one update to the next. */
interface GuidanceMemory {
  trail: TrailMemory;
  uncertainty: Uncertainty;
  progress: Progress;
}

export const INITIAL_MEMORY: GuidanceMemory = {
  trail: INITIAL_TRAIL_MEMORY,
  uncertainty: INITIAL_UNCERTAINTY,
  progress: INITIAL_PROGRESS,
};

/** Result of a guidance update. */
export interface Reading {
  /** Angle of the arrow, clockwise from the top of the screen; null without a heading. */
  aimDeg: number | null;
  /**
   * Direction in words; null without a heading or very close to the target. Beside a trail it is the
   * direction of the nearest point, while the arrow aims further along the trail.
   */
  direction: Direction | null;
  /** True bearing to the point that the arrow shows. */
  bearingDeg: number;
  /** Distance to the target, along the trail if there is one. */
  distanceM: number;
  /** The shown distance, and the point of the trail to which it leads; null without a trail. */
  leg: { at: JoinPoint | null; distanceM: number };
  eta: EtaState;
  memory: GuidanceMemory;
}

function measureWay({ target, trail, user, accuracyM }: Situation, before: TrailMemory) {
  const along = trail && followTrail(trail, before, user, accuracyM);
  if (along) return along;
  const distanceM = distanceBetween(user, target);
  const leg = { at: null, distanceM, point: target };
  // Direct guidance to a rally member ignores the route, which still counts as followed.
  const { points, everFollowed } = before;
  return { aim: target, distanceM, leg, memory: { ...INITIAL_TRAIL_MEMORY, points, everFollowed } };
}

function guidanceWay(situation: Situation, before: TrailMemory) {
  const way = measureWay(situation, before);
  if (!situation.approach) return way;
  const { distanceM } = situation.approach;
  return { ...way, distanceM, leg: { ...way.leg, distanceM } };
}

/** Computes arrow, distance, uncertainty and arrival time from the user's situation. */
export function readGuidance(situation: Situation, before: GuidanceMemory): Reading {
  const { target, user, accuracyM, attitude, nowMs, approach, speedMps } = situation;
  const { aim, distanceM, leg, memory: trail } = guidanceWay(situation, before.trail);
  const uncertainty = nextUncertainty(before.uncertainty, {
    sigmaM: approach?.sigmaM ?? combinedSigma(target.accuracy, accuracyM),
    nowMs,
    aimM: approach?.distanceM ?? distanceBetween(user, aim),
    distanceM,
    headingErrorDeg: headingErrorDeg(
      attitude?.accuracy ?? null,
      situation.hasCompass || attitude !== null,
    ),
    handoffDeg: situation.handoffDeg,
  });
  // An old position's error has grown with its age, so the next position's smaller one counts at once.
  if (situation.silentSinceMs !== null) uncertainty.sigmaAtMs = -Infinity;
  const bearingTo = (to: LatLng) =>
    getBearing(user.latitude, user.longitude, to.latitude, to.longitude);
  const bearingDeg = bearingTo(aim);
  const aimDeg = attitude && screenDeg(bearingDeg, attitude);
  const direction =
    attitude && !uncertainty.isWithinError
      ? directionAt(screenDeg(bearingTo(leg.point), attitude))
      : null;
  const progress = nextProgress(before.progress, {
    distanceM,
    sigmaM: uncertainty.sigmaM,
    nearM: situation.arrivalFloorM,
  });
  const eta = situation.isArriving
    ? arrived(speedMps)
    : estimateArrival(distanceM, speedMps, situation.routeMps);
  const memory = { trail, uncertainty, progress };
  return { aimDeg, direction, bearingDeg, distanceM, leg, eta, memory };
}

/** The bearing as an angle on the screen. */
function screenDeg(bearingDeg: number, { headingDeg, isSeenFromBelow }: Attitude): number {
  const turnDeg = bearingDeg - headingDeg;
  return ((isSeenFromBelow ? -turnDeg : turnDeg) + 360) % 360;
}
