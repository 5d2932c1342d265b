import { pressureDeltaToMeters } from "@/sensors/atmosphere";
import type { NavigationTarget } from "./navigationTarget";

/** How far the target lies above or, when negative, below the user. */
type VerticalDelta =
  | { kind: "meters"; magnitudeMeters: number; source: "api" | "barometer" }
  | { kind: "levels"; magnitudeMeters: number; levels: number };

/** After this time, the weather has changed the pressure too much. */
const PRESSURE_LIFETIME_MS = 12 * 3600_000;
const ALTITUDE_THRESHOLD_M = 5;
const PRESSURE_THRESHOLD_M = 3;
const FLOOR_HEIGHT_M = 3;

interface Here {
  altitudeMsl: number | null;
  pressureHpa: number | null;
  nowMs: number;
}

export function verticalDelta(
  { altitudeMsl, pressureAtSave, createdAt = 0 }: NavigationTarget,
  here: Here,
): VerticalDelta | null {
  const byAltitude =
    altitudeMsl === undefined || here.altitudeMsl === null ? null : altitudeMsl - here.altitudeMsl;
  if (byAltitude !== null && Math.abs(byAltitude) > ALTITUDE_THRESHOLD_M) {
    return { kind: "meters", magnitudeMeters: byAltitude, source: "api" };
  }
  const isFresh = here.nowMs - createdAt < PRESSURE_LIFETIME_MS;
  if (pressureAtSave === undefined || here.pressureHpa === null || !isFresh) return null;
  const magnitudeMeters = pressureDeltaToMeters(here.pressureHpa, pressureAtSave);
  if (Math.abs(magnitudeMeters) <= PRESSURE_THRESHOLD_M) return null;
  if (byAltitude === null) return { kind: "meters", magnitudeMeters, source: "barometer" };
  // The same ground at another height is a building.
  const levels =
    Math.sign(magnitudeMeters) * Math.round(Math.abs(magnitudeMeters) / FLOOR_HEIGHT_M);
  return { kind: "levels", magnitudeMeters, levels };
}
