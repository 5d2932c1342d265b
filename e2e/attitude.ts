interface Quaternion {
  x: number;
  y: number;
  z: number;
  w: number;
}

function multiply(a: Quaternion, b: Quaternion): Quaternion {
  return {
    x: a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y,
    y: a.w * b.y - a.x * b.z + a.y * b.w + a.z * b.x,
    z: a.w * b.z + a.x * b.y - a.y * b.x + a.z * b.w,
    w: a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z,
  };
}

function turn(axis: "x" | "z", deg: number): Quaternion {
  const halfRad = (deg * Math.PI) / 360;
  return { x: 0, y: 0, z: 0, [axis]: Math.sin(halfRad), w: Math.cos(halfRad) };
}

/**
 * How a phone is held by somebody who faces a magnetic heading and reads its screen: first turned,
 * then its upper edge raised. The device itself stands sideways to its page by the screen's angle.
 */
export function attitudeOf(
  headingDeg: number,
  tiltDeg: number,
  screenAngleDeg: number,
): Quaternion {
  const page = multiply(turn("z", -headingDeg), turn("x", tiltDeg));
  return multiply(page, turn("z", screenAngleDeg));
}
