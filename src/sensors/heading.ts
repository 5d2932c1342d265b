import { normalizeDeg, signedAngularDelta } from "@/geo/bearings";
import { DEG_PER_RAD, RAD_PER_DEG } from "@/geo/geodesy";
import type { RotationVectorSample } from "@/platform/rotation";

/** Up to this tilt, the heading is the direction of the top edge. */
export const UPRIGHT_BLEND_START_DEG = 55;
/** From this tilt on, the heading is the direction in which the back of the phone points. */
export const UPRIGHT_BLEND_END_DEG = 75;

/**
 * Magnetic heading in [0, 360) for any attitude of the phone. Between the two tilts both directions are
 * blended, so that the heading doesn't jump when the phone is raised.
 */
export function quaternionToHeading(qx: number, qy: number, qz: number, qw: number): number {
  "worklet";
  const topEast = 2 * (qx * qy - qw * qz);
  const topNorth = 1 - 2 * (qx * qx + qz * qz);
  // The right edge turned 90° to the left. It is horizontal when the phone is upright.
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

/** Vertical component of the screen normal at the middle of the blend, with the screen facing down. */
const OVERHEAD_NORMAL_UP = -Math.cos(
  ((UPRIGHT_BLEND_START_DEG + UPRIGHT_BLEND_END_DEG) / 2) * RAD_PER_DEG,
);

/**
 * Whether the phone is held overhead with the screen facing down. Clockwise bearings then run
 * counter-clockwise on the screen.
 */
export function isSeenFromBelow({ qx, qy }: RotationVectorSample): boolean {
  return 1 - 2 * (qx * qx + qy * qy) < OVERHEAD_NORMAL_UP;
}

/** Converts a magnetic heading; `declinationDeg` is east positive. */
export function toTrueHeading(headingDeg: number, declinationDeg: number): number {
  "worklet";
  return (headingDeg + declinationDeg + 360) % 360;
}

/** The heading that the platform supplies, else the one calculated from the attitude. */
export function magneticHeading(sample: RotationVectorSample): number {
  const { headingDeg, qx, qy, qz, qw } = sample;
  const isSupplied = headingDeg != null && headingDeg >= 0 && Number.isFinite(headingDeg);
  return isSupplied ? headingDeg % 360 : quaternionToHeading(qx, qy, qz, qw);
}

export function trimHeading(headingDeg: number, trimDeg: number): number {
  return trimDeg === 0 ? headingDeg : normalizeDeg(headingDeg + trimDeg);
}

/** Unwraps a heading: a turn across north continues above 360° or below 0° instead of jumping. */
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
