import { distanceBetween, getBearing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { type Direction, directionAt } from "./direction";
import { arrived, estimateArrival, type EtaState } from "./eta";
import { nextProgress, NO_WAY_GONE, type Progress } from "./reached";
import {
  followTrail,
  type JoinPoint,
  NEW_TRAIL,
  type TrailFollowContext,
  type TrailMemory,
} from "./trailFollowing";
import {
  CERTAIN,
  combinedSigma,
  headingErrorDeg,
  nextUncertainty,
  type Uncertainty,
} from "./uncertainty";

/** How the phone is held. */
interface Attitude {
  /** From true north. */
  headingDeg: number;
  /** The sensor's own, 0 to 3. */
  accuracy: number;
  /** Held overhead, the screen mirrors the directions. */
  isSeenFromBelow: boolean;
}

/** Everything that a reading depends on. */
export interface Situation {
  target: LatLng & { accuracy?: number };
  /** What leads to the target; null for the straight way. */
  trail: TrailFollowContext | null;
  /** The average speed of a route that isn't walked. */
  routeMps: number | null;
  user: LatLng;
  /** Metres; null while unknown. */
  accuracyM: number | null;
  /** When the last position came, once that is 20 s ago; else null. */
  silentSinceMs: number | null;
  speedMps: number;
  /** Null while no heading is known. */
  attitude: Attitude | null;
  /** False once it is clear that no heading will come. */
  hasCompass: boolean;
  /** Monotonic. */
  nowMs: number;
  /** Wall-clock time, as shown to the user. */
  clockMs: number;
  /** The arrow gives way to the dot at this half angle. */
  handoffDeg: number;
  /** The least distance that counts as away from the target. */
  arrivalFloorM: number;
  /** The arrival sequence runs. */
  isArriving: boolean;
  /** What developers set in place of what is measured. */
  approach: Approach | null;
}

interface Approach {
  distanceM: number;
  /** The position's error, in metres. */
  sigmaM: number;
}

/** State that one reading passes on to the next. */
interface GuidanceMemory {
  trail: TrailMemory;
  uncertainty: Uncertainty;
  progress: Progress;
}

export const NEW_GUIDANCE: GuidanceMemory = {
  trail: NEW_TRAIL,
  uncertainty: CERTAIN,
  progress: NO_WAY_GONE,
};

/** The way to the target, as seen from one position with one heading. */
export interface Reading {
  /** Clockwise from the top of the screen to where the arrow points; null without a heading. */
  aimDeg: number | null;
  /** Where the arrow points, in words; null without a heading, and within the positions' error. */
  direction: Direction | null;
  /** Straight to where the arrow points, from true north. */
  bearingDeg: number;
  /** The whole way. */
  distanceM: number;
  /** What the shown distance leads to; `at` is null where no trail does. */
  leg: { at: JoinPoint | null; distanceM: number };
  eta: EtaState;
  memory: GuidanceMemory;
}

function measuredWay({ target, trail, user, accuracyM }: Situation, before: TrailMemory) {
  const along = trail && followTrail(trail, before, user, accuracyM);
  if (along) return along;
  const distanceM = distanceBetween(user, target);
  return { aim: target, distanceM, leg: { at: null, distanceM }, memory: NEW_TRAIL };
}

function wayTo(situation: Situation, before: TrailMemory) {
  const way = measuredWay(situation, before);
  if (!situation.approach) return way;
  const { distanceM } = situation.approach;
  return { ...way, distanceM, leg: { ...way.leg, distanceM } };
}

/** Where to go from here. Arrow and words come from the same angle. */
export function readGuidance(situation: Situation, before: GuidanceMemory): Reading {
  const { target, user, accuracyM, attitude, nowMs, approach, speedMps } = situation;
  const { aim, distanceM, leg, memory: trail } = wayTo(situation, before.trail);
  const uncertainty = nextUncertainty(before.uncertainty, {
    sigmaM: approach?.sigmaM ?? combinedSigma(target.accuracy, accuracyM),
    nowMs,
    aimM: approach?.distanceM ?? distanceBetween(user, aim),
    distanceM,
    headingErrorDeg: headingErrorDeg(attitude?.accuracy ?? null, situation.hasCompass),
    handoffDeg: situation.handoffDeg,
  });
  const bearingDeg = getBearing(user.latitude, user.longitude, aim.latitude, aim.longitude);
  const aimDeg = attitude && screenDeg(bearingDeg, attitude);
  const direction = aimDeg === null || uncertainty.isWithinError ? null : directionAt(aimDeg);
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

function screenDeg(bearingDeg: number, { headingDeg, isSeenFromBelow }: Attitude): number {
  const turnDeg = bearingDeg - headingDeg;
  return ((isSeenFromBelow ? -turnDeg : turnDeg) + 360) % 360;
}
