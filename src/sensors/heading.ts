import type { RotationVectorSample } from "@/platform/rotation";
import { normalizeDeg, signedAngularDelta } from "@/geo/bearings";
import { DEG_PER_RAD, RAD_PER_DEG } from "@/geo/geodesy";

/** Tilt of the top edge up to which the heading is the direction of the top edge. */
export const UPRIGHT_BLEND_START_DEG = 55;
/** Tilt from which the heading is the direction that the back of the phone faces. */
export const UPRIGHT_BLEND_END_DEG = 75;

/**
 * The magnetic heading of a phone in any position, 0 up to 360. Between lying and standing the two
 * directions blend, so that raising the phone to eye level never makes the heading jump.
 */
export function quaternionToHeading(qx: number, qy: number, qz: number, qw: number): number {
  "worklet";
  const topEast = 2 * (qx * qy - qw * qz);
  const topNorth = 1 - 2 * (qx * qx + qz * qz);
  // The right edge turned a quarter to the left: it stays level where the top edge points up.
  const faceEast = -2 * (qx * qy + qw * qz);
  const faceNorth = 1 - 2 * (qy * qy + qz * qz);
  const topUp = Math.max(-1, Math.min(1, 2 * (qy * qz + qw * qx)));
  const tiltDeg = Math.abs(Math.asin(topUp)) * DEG_PER_RAD;
  const t = (tiltDeg - UPRIGHT_BLEND_START_DEG) / (UPRIGHT_BLEND_END_DEG - UPRIGHT_BLEND_START_DEG);
  const clamped = Math.max(0, Math.min(1, t));
  const upright = clamped * clamped * (3 - 2 * clamped);
  const topShare = (1 - upright) / (Math.sqrt(topEast * topEast + topNorth * topNorth) || 1);
  const faceShare = upright / (Math.sqrt(faceEast * faceEast + faceNorth * faceNorth) || 1);
  const east = topShare * topEast + faceShare * faceEast;
  const north = topShare * topNorth + faceShare * faceNorth;
  return (Math.atan2(east, north) * DEG_PER_RAD + 360) % 360;
}

/** Halfway through the blend, for a phone whose screen looks down. */
const FROM_BELOW = -Math.cos(((UPRIGHT_BLEND_START_DEG + UPRIGHT_BLEND_END_DEG) / 2) * RAD_PER_DEG);

/**
 * Whether the phone is held overhead, as by somebody who lies on their back: what is clockwise on
 * the dial of a compass is then counter-clockwise on the screen.
 */
export function isSeenFromBelow({ qx, qy }: RotationVectorSample): boolean {
  return 1 - 2 * (qx * qx + qy * qy) < FROM_BELOW;
}

/** `declinationDeg` is east positive. */
export function toTrueHeading(headingDeg: number, declinationDeg: number): number {
  "worklet";
  return (headingDeg + declinationDeg + 360) % 360;
}

/** The device's own heading where it supplies one, else that of its attitude. */
export function magneticHeading(sample: RotationVectorSample): number {
  const { headingDeg, qx, qy, qz, qw } = sample;
  const isSupplied = headingDeg != null && headingDeg >= 0 && Number.isFinite(headingDeg);
  return isSupplied ? headingDeg % 360 : quaternionToHeading(qx, qy, qz, qw);
}

export function trimHeading(headingDeg: number, trimDeg: number): number {
  return trimDeg === 0 ? headingDeg : normalizeDeg(headingDeg + trimDeg);
}

/** Follows a heading without jumps: a turn through north goes on past 360 or below 0. */
export function createUnwrapper(): (headingDeg: number) => number {
  let previousDeg: number | null = null;
  let unwrappedDeg = 0;
  return (headingDeg) => {
    if (previousDeg === null) unwrappedDeg = headingDeg;
    else unwrappedDeg += signedAngularDelta(previousDeg, headingDeg);
    previousDeg = headingDeg;
    return unwrappedDeg;
  };
}
