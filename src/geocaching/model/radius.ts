import { largeUnit } from "@/geo/format";
import type { UnitSystem } from "@/geo/types";
import { M_PER_MILE, M_PER_NAUTICAL_MILE } from "@/geo/units";

/** Largest search radius while there is no provider to set one. */
export const MAX_RADIUS_KM = 50;

/** In kilometres, miles and nautical miles. */
export const RADIUS_STEPS: Record<UnitSystem, readonly number[]> = {
  metric: [1, 2, 5, 10, 15, 20, 25, 30, 40, 50],
  imperial: [1, 2, 3, 5, 10, 15, 20, 25, 30],
  nautical: [1, 2, 3, 5, 10, 15, 20, 25],
};

const UNIT_M: Record<UnitSystem, number> = {
  metric: 1000,
  imperial: M_PER_MILE,
  nautical: M_PER_NAUTICAL_MILE,
};

export const radiusUnitLabel = (unitSystem: UnitSystem): string => largeUnit(0, unitSystem).unit;

export const radiusStepToKm = (step: number, unitSystem: UnitSystem): number =>
  (step * UNIT_M[unitSystem]) / 1000;

/** The lower one of two equally near steps. */
export function nearestRadiusStepIndex(radiusKm: number, unitSystem: UnitSystem): number {
  const offKm = RADIUS_STEPS[unitSystem].map((step) =>
    Math.abs(radiusStepToKm(step, unitSystem) - radiusKm),
  );
  return offKm.indexOf(Math.min(...offKm));
}
