import type { Quaternion } from "./types";

/**
 * From the angles of a device to the attitude of what its screen shows. The angles turn about z,
 * then the new x, then the new y; the screen's content stands `screenAngleDeg` clockwise from the
 * device's own upright.
 */
export function attitudeFromAngles(
  alphaRad: number,
  betaRad: number,
  gammaRad: number,
  screenAngleDeg: number,
): Quaternion {
  const [sinA, cosA] = [Math.sin(alphaRad / 2), Math.cos(alphaRad / 2)];
  const [sinB, cosB] = [Math.sin(betaRad / 2), Math.cos(betaRad / 2)];
  const [sinG, cosG] = [Math.sin(gammaRad / 2), Math.cos(gammaRad / 2)];
  const x = cosA * sinB * cosG - sinA * cosB * sinG;
  const y = cosA * cosB * sinG + sinA * sinB * cosG;
  const z = sinA * cosB * cosG + cosA * sinB * sinG;
  const w = cosA * cosB * cosG - sinA * sinB * sinG;

  const halfScreenRad = (screenAngleDeg * Math.PI) / 360;
  const [sinS, cosS] = [Math.sin(halfScreenRad), Math.cos(halfScreenRad)];
  return {
    qx: x * cosS - y * sinS,
    qy: y * cosS + x * sinS,
    qz: z * cosS - w * sinS,
    qw: w * cosS + z * sinS,
  };
}
