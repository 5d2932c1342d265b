import { normalizeDeg } from "@/geo/bearings";

export type DirectionToken = "ahead" | "right" | "behind" | "left";

/** The word for an angle, clockwise from straight ahead. */
export function getDirectionToken(relativeDeg: number): DirectionToken {
  const deg = normalizeDeg(relativeDeg);
  if (deg <= 45 || deg > 315) return "ahead";
  if (deg <= 135) return "right";
  return deg <= 225 ? "behind" : "left";
}

/** The hour of a clock face for the same angle; 12 is straight ahead. */
export function getClockHour(relativeDeg: number): number {
  return Math.round(normalizeDeg(relativeDeg) / 30) % 12 || 12;
}

export interface Direction {
  token: DirectionToken;
  clockHour: number;
}

export function directionAt(relativeDeg: number): Direction {
  return { token: getDirectionToken(relativeDeg), clockHour: getClockHour(relativeDeg) };
}
