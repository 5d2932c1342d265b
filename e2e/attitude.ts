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
 * Orientation of a phone for a magnetic heading and a tilt of its top edge. The screen's angle
 * accounts for landscape mode.
 */
export function attitudeOf(
  headingDeg: number,
  tiltDeg: number,
  screenAngleDeg: number,
): Quaternion {
  const page = multiply(turn("z", -headingDeg), turn("x", tiltDeg));
  return multiply(page, turn("z", screenAngleDeg));
}
