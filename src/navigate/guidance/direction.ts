import { normalizeDeg, signedAngularDelta } from "@/geo/bearings";

type DirectionToken = "ahead" | "right" | "behind" | "left";

/** How far a direction may pass the edge of its word, or of its hour, before the next one is shown. */
const STEADY_DEG = 3;

const CENTER_DEG: Record<DirectionToken, number> = { ahead: 0, right: 90, behind: 180, left: 270 };

/** Where something lies that is seen under this angle, clockwise from straight ahead. */
export function getDirectionToken(relativeDeg: number): DirectionToken {
  const deg = normalizeDeg(relativeDeg);
  if (deg <= 45 || deg > 315) return "ahead";
  if (deg <= 135) return "right";
  return deg <= 225 ? "behind" : "left";
}

/** The same as an hour on a clock face, 12 being straight ahead. */
export function getClockHour(relativeDeg: number): number {
  return Math.round(normalizeDeg(relativeDeg) / 30) % 12 || 12;
}

export interface Direction {
  token: DirectionToken;
  clockHour: number;
}

/** A hand that trembles on the edge between two words must not make the text flicker. */
export function nextDirection(before: Direction | null, relativeDeg: number): Direction {
  const deg = normalizeDeg(relativeDeg);
  const isWithin = (centerDeg: number, halfDeg: number) =>
    Math.abs(signedAngularDelta(centerDeg, deg)) <= halfDeg + STEADY_DEG;
  return {
    token: before && isWithin(CENTER_DEG[before.token], 45) ? before.token : getDirectionToken(deg),
    clockHour: before && isWithin(before.clockHour * 30, 15) ? before.clockHour : getClockHour(deg),
  };
}
