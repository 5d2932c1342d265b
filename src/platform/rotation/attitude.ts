import type { Quaternion } from "./types";

/**
 * Converts the device's attitude to that of the screen's content, which is rotated `screenAngleDeg`
 * clockwise from the device's natural orientation.
 */
export function attitudeOfScreen(device: Quaternion, screenAngleDeg: number): Quaternion {
  const { qx, qy, qz, qw } = device;
  const halfRad = (screenAngleDeg * Math.PI) / 360;
  const [sin, cos] = [Math.sin(halfRad), Math.cos(halfRad)];
  return {
    qx: qx * cos - qy * sin,
    qy: qy * cos + qx * sin,
    qz: qz * cos - qw * sin,
    qw: qw * cos + qz * sin,
  };
}

/**
 * Converts the orientation angles that browsers report to the attitude of the screen's content. The
 * angles rotate about z, then the new x, then the new y.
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
  const device = {
    qx: cosA * sinB * cosG - sinA * cosB * sinG,
    qy: cosA * cosB * sinG + sinA * sinB * cosG,
    qz: sinA * cosB * cosG + cosA * sinB * sinG,
    qw: cosA * cosB * cosG - sinA * sinB * sinG,
  };
  return attitudeOfScreen(device, screenAngleDeg);
}
