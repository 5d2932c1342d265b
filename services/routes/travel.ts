import { chance } from "../earth/chance.ts";
import { toLongitude, type Point } from "../earth/mercator.ts";
import { surroundings } from "../streets/urbanity.ts";
import type { WayClass } from "./ways.ts";

/** A travel mode. Ways without a speed are closed for it. */
export type Travel = {
  kmh: Partial<Record<WayClass, number>>;
  /** Time lost at each crossing. */
  crossingS: number;
  /** Additional time for each turn, which keeps routes from zigzagging through blocks. */
  turnS: number;
};

export const PROFILES: Record<string, Travel> = {
  walking: {
    kmh: { trunk: 4.2, primary: 4.6, secondary: 4.8, tertiary: 4.9, minor: 5, track: 5, path: 4.8 },
    crossingS: 1,
    turnS: 8,
  },
  cycling: {
    kmh: { trunk: 14, primary: 17, secondary: 18, tertiary: 18, minor: 17, track: 12, path: 8 },
    crossingS: 2,
    turnS: 10,
  },
  driving: {
    kmh: {
      motorway: 115,
      trunk: 90,
      primary: 75,
      secondary: 60,
      tertiary: 50,
      minor: 32,
      track: 15,
    },
    crossingS: 4,
    turnS: 12,
  },
};

const HOUR_MS = 3_600_000;

/** Rush hours, with the additional traffic. */
const RUSHES = [
  { hour: 8, more: 0.4 },
  { hour: 17.5, more: 0.5 },
];

/** Factors by which traffic prolongs a drive: the usual one at this hour, and the current one. */
export function trafficAt(place: Point, now: number): { usual: number; current: number } {
  const hours = now / HOUR_MS + toLongitude(place[0]) / 15;
  const crowd = Math.max(0, Math.min(1, surroundings(place).density + 0.3));
  const rush = RUSHES.reduce(
    (sum, { hour, more }) => sum + more * Math.exp(-(((hours % 24) - hour) ** 2) / 2),
    0,
  );
  const usual = 1 + crowd * (0.08 + rush);
  const luck = chance(Math.floor(hours), Math.floor(place[0] * 4000), Math.floor(place[1] * 4000));
  return { usual, current: usual * (0.95 + crowd * luck * 0.35) };
}

export function trafficLevel(delay: number): "light" | "moderate" | "heavy" {
  if (delay < 1.2) return "light";
  return delay < 1.45 ? "moderate" : "heavy";
}
