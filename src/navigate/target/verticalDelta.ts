import { pressureDeltaToMeters } from "@/sensors/atmosphere";
import { FLOOR_HEIGHT_M } from "@/trails/elevation/trailCharts";
import type { NavigationTarget } from "./navigationTarget";

/** Height of the target above the user; negative if it lies below. */
type VerticalDelta =
  | { kind: "meters"; magnitudeMeters: number; source: "api" | "barometer" }
  | { kind: "levels"; magnitudeMeters: number; levels: number };

/** Older pressure readings don't count: the weather changes the pressure. */
const MAX_PRESSURE_AGE_MS = 12 * 3600_000;
const ALTITUDE_THRESHOLD_M = 5;
const PRESSURE_THRESHOLD_M = 3;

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
  const isFresh = here.nowMs - createdAt < MAX_PRESSURE_AGE_MS;
  if (pressureAtSave === undefined || here.pressureHpa === null || !isFresh) return null;
  const magnitudeMeters = pressureDeltaToMeters(here.pressureHpa, pressureAtSave);
  if (Math.abs(magnitudeMeters) <= PRESSURE_THRESHOLD_M) return null;
  if (byAltitude === null) return { kind: "meters", magnitudeMeters, source: "barometer" };
  // The ground is at the same altitude, so the target is on another floor of a building.
  const levels =
    Math.sign(magnitudeMeters) * Math.round(Math.abs(magnitudeMeters) / FLOOR_HEIGHT_M);
  return { kind: "levels", magnitudeMeters, levels };
}
