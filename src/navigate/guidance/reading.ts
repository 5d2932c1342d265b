import { distanceBetween, getBearing } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { type Direction, directionAt } from "./direction";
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
  /** 0 to 3, as the sensor tells it. */
  accuracy: number;
  /** What is clockwise on the ground is counter-clockwise on the screen. */
  isSeenFromBelow: boolean;
}

/** Everything that a reading depends on. */
export interface Situation {
  target: LatLng & { accuracy?: number };
  /** What leads to the target; null for the straight way. */
  trail: TrailFollowContext | null;
  user: LatLng;
  /** Metres; null while unknown. */
  accuracyM: number | null;
  /** Null while no heading is known. */
  attitude: Attitude | null;
  /** False once it is clear that no heading will come. */
  hasCompass: boolean;
  /** Monotonic. */
  nowMs: number;
  /** The arrow gives way to the dot at this half angle. */
  handoffDeg: number;
  /** What developers set in place of what is measured. */
  approach: Approach | null;
}

interface Approach {
  distanceM: number;
  /** The position's error, in metres. */
  sigmaM: number;
}

/** What a reading takes from the one before, so that nothing flickers. */
interface GuidanceMemory {
  trail: TrailMemory;
  uncertainty: Uncertainty;
}

export const NEW_GUIDANCE: GuidanceMemory = {
  trail: NEW_TRAIL,
  uncertainty: CERTAIN,
};

/** What there is to tell somebody who wants to get there. */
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
  const { target, user, accuracyM, attitude, hasCompass, nowMs, handoffDeg, approach } = situation;
  const { aim, distanceM, leg, memory: trail } = wayTo(situation, before.trail);
  const uncertainty = nextUncertainty(before.uncertainty, {
    sigmaM: approach?.sigmaM ?? combinedSigma(target.accuracy, accuracyM),
    nowMs,
    aimM: approach?.distanceM ?? distanceBetween(user, aim),
    distanceM,
    headingErrorDeg: headingErrorDeg(attitude?.accuracy ?? null, hasCompass),
    handoffDeg,
  });
  const bearingDeg = getBearing(user.latitude, user.longitude, aim.latitude, aim.longitude);
  const aimDeg = attitude && screenDeg(bearingDeg, attitude);
  const direction = aimDeg === null || uncertainty.isWithinError ? null : directionAt(aimDeg);
  return { aimDeg, direction, bearingDeg, distanceM, leg, memory: { trail, uncertainty } };
}

function screenDeg(bearingDeg: number, { headingDeg, isSeenFromBelow }: Attitude): number {
  const turnDeg = bearingDeg - headingDeg;
  return ((isSeenFromBelow ? -turnDeg : turnDeg) + 360) % 360;
}
