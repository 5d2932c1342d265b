import { bearingHalfAngleDeg, combinedHalfAngleDeg } from "@/geo/bearings";

/** How far the heading may be off, by the sensor's accuracy from 0 to 3. */
const HEADING_ERROR_DEG = [35, 20, 8, 4] as const;
const ARC_MAX_DEG = 90;
const ARC_SHOW_DEG = 15;
const ARC_KEEP_DEG = 12;
const ARC_STEP_DEG = 3;
/** With a larger error, a bearing in whole degrees is too precise. */
const PRECISE_DEG = 8;
const PRECISE_KEEP_DEG = 12;
const SIGMA_HOLD_MS = 5000;
const DOT_ENTER_M = 15;
const DOT_KEEP_M = 17.25;
const DOT_KEEP_SHARE = 0.8;
/** From here on the sonar is at its fastest. */
const SONAR_FULL_M = 4;
const SONAR_SLOW_MS = 15_000;
const SONAR_FAST_MS = 3000;
const SONAR_SLOW_DUTY = 0.4;

/** Combines two independent errors; an unknown one counts as 0. */
export function combinedSigma(a: number | null | undefined, b: number | null | undefined): number {
  return Math.hypot(a ?? 0, b ?? 0);
}

/** Without a compass the error is the largest possible. */
export function headingErrorDeg(accuracy: number | null, hasCompass: boolean): number {
  if (!hasCompass) return ARC_MAX_DEG;
  return HEADING_ERROR_DEG[Math.max(0, Math.min(3, Math.round(accuracy ?? 3)))]!;
}

export interface Uncertainty {
  /** The positions' error in metres; a larger one counts at once, a smaller one after 5 s. */
  sigmaM: number;
  /** Monotonic. */
  sigmaAtMs: number;
  /** The error of the arrow's direction. */
  halfAngleDeg: number;
  /** Half the width of the shown arc; 0 without one. */
  arcHalfAngleDeg: number;
  /** The positions are good enough for a bearing in degrees. */
  isBearingPrecise: boolean;
  /** A dot takes the arrow's place. */
  isDotMode: boolean;
  /** The target is so near that it may lie on any side of the user. */
  isWithinError: boolean;
}

export const CERTAIN: Uncertainty = {
  sigmaM: 0,
  sigmaAtMs: -Infinity,
  halfAngleDeg: 0,
  arcHalfAngleDeg: 0,
  isBearingPrecise: false,
  isDotMode: false,
  isWithinError: false,
};

interface Reading {
  sigmaM: number;
  nowMs: number;
  /** Straight to the point that the arrow shows. */
  aimM: number;
  /** The whole way. */
  distanceM: number;
  headingErrorDeg: number;
  /** The arrow gives way to the dot at this half angle. */
  handoffDeg: number;
}

export function nextUncertainty(before: Uncertainty, reading: Reading): Uncertainty {
  const { nowMs, distanceM, handoffDeg } = reading;
  const isRenewed = reading.sigmaM >= before.sigmaM || nowMs - before.sigmaAtMs >= SIGMA_HOLD_MS;
  const sigmaM = isRenewed ? reading.sigmaM : before.sigmaM;
  const bearingErrorDeg = bearingHalfAngleDeg(sigmaM, reading.aimM);
  const halfAngleDeg = combinedHalfAngleDeg(
    sigmaM,
    reading.aimM,
    reading.headingErrorDeg,
    ARC_MAX_DEG,
  );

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
  /** The share of a cycle in which a ring is visible. */
  duty: number;
}

/** Faster the nearer the target is; `startRate`, 0 to 1, is the rate at the largest distance. */
export function sonarPulse(distanceM: number, startRate = 0): SonarPulse {
  const closeness = (DOT_ENTER_M - distanceM) / (DOT_ENTER_M - SONAR_FULL_M);
  const rate = startRate + (1 - startRate) * Math.max(0, Math.min(1, closeness));
  return {
    cycleMs: SONAR_SLOW_MS - (SONAR_SLOW_MS - SONAR_FAST_MS) * rate,
    duty: SONAR_SLOW_DUTY + (1 - SONAR_SLOW_DUTY) * rate,
  };
}
