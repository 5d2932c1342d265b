import { DEG_PER_RAD } from "./geodesy";
import type { NorthMode } from "./types";

const CARDINAL_KEYS = ["n", "ne", "e", "se", "s", "sw", "w", "nw"] as const;
/** Last part of the translation keys "cardinals.…" (NE) and "cardinalNames.…" (Northeast). */
export type CardinalKey = (typeof CARDINAL_KEYS)[number];

/** Any angle, brought into [0, 360). */
export function normalizeDeg(deg: number): number {
  "worklet";
  return ((deg % 360) + 360) % 360;
}

/** The signed turn between two bearings in [0, 360): in [-180, 180), clockwise positive. */
export function signedAngularDelta(fromDeg: number, toDeg: number): number {
  "worklet";
  return ((toDeg - fromDeg + 540) % 360) - 180;
}

/** The bearing to draw on a dial that shows true or magnetic north; not normalised. */
export function trueBearingToDialBearing(
  trueBearingDeg: number,
  northMode: NorthMode,
  declinationDeg: number,
): number {
  return northMode === "true" ? trueBearingDeg : trueBearingDeg - declinationDeg;
}

/** Nothing for a bearing that is not a finite number. */
export function nearestCardinalKey(bearingDeg: number): CardinalKey | undefined {
  return CARDINAL_KEYS[Math.round(normalizeDeg(bearingDeg) / 45) % 8];
}

/** Half the angle under which a position's error circle is seen from a distance. */
export function bearingHalfAngleDeg(accuracyM: number, distanceM: number): number {
  if (!Number.isFinite(accuracyM) || accuracyM <= 0 || !Number.isFinite(distanceM)) return 0;
  if (distanceM <= accuracyM) return 90;
  return Math.asin(accuracyM / distanceM) * DEG_PER_RAD;
}

/** Position and heading uncertainty together; a cap that is no positive number counts as 90. */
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
