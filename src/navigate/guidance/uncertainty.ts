import { bearingHalfAngleDeg, combinedHalfAngleDeg } from "@/geo/bearings";

/** Error of the heading at a compass accuracy of 0 to 3. */
const HEADING_ERROR_DEG = [35, 20, 8, 4] as const;
const ARC_MAX_DEG = 90;
const ARC_SHOW_DEG = 15;
const ARC_KEEP_DEG = 12;
const ARC_STEP_DEG = 3;
/** Largest errors at which the bearing is shown in degrees, and stays shown. */
const PRECISE_DEG = 8;
const PRECISE_KEEP_DEG = 12;
/** A smaller position error counts only after this time. */
const SIGMA_HOLD_MS = 5000;
/** Hysteresis of the dot mode: distances, and the share of the angle that keeps it. */
const DOT_ENTER_M = 15;
const DOT_KEEP_M = 17.25;
const DOT_KEEP_SHARE = 0.8;
/** Distance from which on the sonar pulses fastest. */
const SONAR_FULL_M = 4;
const SONAR_SLOW_MS = 15_000;
const SONAR_FAST_MS = 3000;
const SONAR_SLOW_DUTY = 0.4;

/** Combines two independent errors; an unknown one counts as 0. */
export function combinedSigma(a: number | null | undefined, b: number | null | undefined): number {
  return Math.hypot(a ?? 0, b ?? 0);
}

/** Error of the heading; the largest possible without a compass. */
export function headingErrorDeg(accuracy: number | null, hasCompass: boolean): number {
  if (!hasCompass) return ARC_MAX_DEG;
  return HEADING_ERROR_DEG[Math.max(0, Math.min(3, Math.round(accuracy ?? 3)))]!;
}

export interface Uncertainty {
  /**
   * Combined error of the target's and the user's position, in metres. A larger one counts at once, a
   * smaller one after 5 s.
   */
  sigmaM: number;
  /** When `sigmaM` was set, by `performance.now`. */
  sigmaAtMs: number;
  /** Largest error of the arrow's direction. */
  halfAngleDeg: number;
  /** Half angle of the shown arc; 0 hides it. */
  arcHalfAngleDeg: number;
  /** The positions are accurate enough to show the bearing in degrees. */
  isBearingPrecise: boolean;
  /** A dot replaces the arrow. */
  isDotMode: boolean;
  /** The target is closer than `sigmaM`, so it may lie in any direction. */
  isWithinError: boolean;
}

export const INITIAL_UNCERTAINTY: Uncertainty = {
  sigmaM: 0,
  sigmaAtMs: -Infinity,
  halfAngleDeg: 0,
  arcHalfAngleDeg: 0,
  isBearingPrecise: false,
  isDotMode: false,
  isWithinError: false,
};

interface UncertaintyInput {
  sigmaM: number;
  nowMs: number;
  /** Straight distance to the point that the arrow shows. */
  aimM: number;
  /** Distance to the target, along the trail if there is one. */
  distanceM: number;
  headingErrorDeg: number;
  /** Half angle at which a dot replaces the arrow. */
  handoffDeg: number;
}

export function nextUncertainty(before: Uncertainty, input: UncertaintyInput): Uncertainty {
  const { nowMs, distanceM, handoffDeg } = input;
  const isRenewed = input.sigmaM >= before.sigmaM || nowMs - before.sigmaAtMs >= SIGMA_HOLD_MS;
  const sigmaM = isRenewed ? input.sigmaM : before.sigmaM;
  const bearingErrorDeg = bearingHalfAngleDeg(sigmaM, input.aimM);
  const halfAngleDeg = combinedHalfAngleDeg(sigmaM, input.aimM, input.headingErrorDeg, ARC_MAX_DEG);

  const isArcShown = halfAngleDeg >= (before.arcHalfAngleDeg > 0 ? ARC_KEEP_DEG : ARC_SHOW_DEG);
  const [dotM, dotDeg] = before.isDotMode
    ? [DOT_KEEP_M, handoffDeg * DOT_KEEP_SHARE]
    : [DOT_ENTER_M, handoffDeg];
  return {
    sigmaM,
    sigmaAtMs: isRenewed ? nowMs : before.sigmaAtMs,
    halfAngleDeg,
    arcHalfAngleDeg: isArcShown ? Math.round(halfAngleDeg / ARC_STEP_DEG) * ARC_STEP_DEG : 0,
    isBearingPrecise: before.isBearingPrecise
      ? bearingErrorDeg <= PRECISE_KEEP_DEG
      : bearingErrorDeg < PRECISE_DEG,
    isDotMode: distanceM <= dotM && halfAngleDeg >= dotDeg,
    isWithinError: distanceM <= Math.min(DOT_ENTER_M, sigmaM),
  };
}

export interface SonarPulse {
  cycleMs: number;
  /** Share of a cycle in which a ring is visible. */
  duty: number;
}

/** Pulses faster the closer the target is. `startRate`, 0 to 1, is the rate where the dot mode begins. */
export function sonarPulse(distanceM: number, startRate = 0): SonarPulse {
  const closeness = (DOT_ENTER_M - distanceM) / (DOT_ENTER_M - SONAR_FULL_M);
  const rate = startRate + (1 - startRate) * Math.max(0, Math.min(1, closeness));
  return {
    cycleMs: SONAR_SLOW_MS - (SONAR_SLOW_MS - SONAR_FAST_MS) * rate,
    duty: SONAR_SLOW_DUTY + (1 - SONAR_SLOW_DUTY) * rate,
  };
}
