import { DEG_PER_RAD } from "./geodesy";
import type { NorthMode } from "./types";

const CARDINAL_KEYS = ["n", "ne", "e", "se", "s", "sw", "w", "nw"] as const;
/** Last part of the translation keys "cardinals.…" (NE) and "cardinalNames.…" (Northeast). */
export type CardinalKey = (typeof CARDINAL_KEYS)[number];

/** Wraps any angle into [0, 360). */
export function normalizeDeg(deg: number): number {
  "worklet";
  return ((deg % 360) + 360) % 360;
}

/** The turn from one bearing to another, in [-180, 180), clockwise positive. Both must be in [0, 360). */
export function signedAngularDelta(fromDeg: number, toDeg: number): number {
  "worklet";
  return ((toDeg - fromDeg + 540) % 360) - 180;
}

/** The turn from one angle to another by the shorter way, in [-180, 180), clockwise positive. */
export function shorterTurn(fromDeg: number, toDeg: number): number {
  "worklet";
  return signedAngularDelta(0, normalizeDeg(toDeg - fromDeg));
}

/** The angle between two bearings, 0 to 180. */
export function angularDiff(aDeg: number, bDeg: number): number {
  "worklet";
  const turn = Math.abs(aDeg - bDeg) % 360;
  return Math.min(turn, 360 - turn);
}

/** Converts a true bearing to a dial that shows true or magnetic north; not normalised. */
export function trueBearingToDialBearing(
  trueBearingDeg: number,
  northMode: NorthMode,
  declinationDeg: number,
): number {
  return northMode === "true" ? trueBearingDeg : trueBearingDeg - declinationDeg;
}

/** Undefined for a bearing that is not finite. */
export function nearestCardinalKey(bearingDeg: number): CardinalKey | undefined {
  return CARDINAL_KEYS[Math.round(normalizeDeg(bearingDeg) / 45) % 8];
}

/** Half the angle that a circle of radius `accuracyM` spans when seen from `distanceM`. */
export function bearingHalfAngleDeg(accuracyM: number, distanceM: number): number {
  if (!Number.isFinite(accuracyM) || accuracyM <= 0 || !Number.isFinite(distanceM)) return 0;
  if (distanceM <= accuracyM) return 90;
  return Math.asin(accuracyM / distanceM) * DEG_PER_RAD;
}

/** The combined uncertainty of position and heading, at most `maxDeg` (90 if that is not positive). */
export function combinedHalfAngleDeg(
  accuracyM: number,
  distanceM: number,
  headingErrorDeg: number,
  maxDeg: number,
): number {
  const headingError = positiveOr(headingErrorDeg, 0);
  const positionError = bearingHalfAngleDeg(accuracyM, distanceM);
  return Math.min(positiveOr(maxDeg, 90), Math.hypot(positionError, headingError));
}

function positiveOr(value: number, fallback: number): number {
  return Number.isFinite(value) && value > 0 ? value : fallback;
}
