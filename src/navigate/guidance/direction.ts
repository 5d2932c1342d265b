import { normalizeDeg } from "@/geo/bearings";

export type DirectionToken = "ahead" | "right" | "behind" | "left";

/** Direction in words of an angle that counts clockwise from straight ahead. */
export function getDirectionToken(relativeDeg: number): DirectionToken {
  const deg = normalizeDeg(relativeDeg);
  if (deg <= 45 || deg > 315) return "ahead";
  if (deg <= 135) return "right";
  return deg <= 225 ? "behind" : "left";
}

/** Direction of the same angle as an hour on a clock face; 12 is straight ahead. */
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
