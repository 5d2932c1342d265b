import type { UnitSystem } from "@/geo/types";
import { M_PER_MILE, M_PER_NAUTICAL_MILE } from "@/geo/units";

/** In the large unit of each system; no node searches wider than 50 km. */
export const RADIUS_STEPS: Record<UnitSystem, readonly number[]> = {
  metric: [1, 2, 5, 10, 15, 20, 25, 30, 40, 50],
  imperial: [1, 2, 3, 5, 10, 15, 20, 25, 30],
  nautical: [1, 2, 3, 5, 10, 15, 20, 25],
};

const UNIT_KM: Record<UnitSystem, number> = {
  metric: 1,
  imperial: M_PER_MILE / 1000,
  nautical: M_PER_NAUTICAL_MILE / 1000,
};

export const radiusStepToKm = (index: number, system: UnitSystem): number =>
  RADIUS_STEPS[system][index]! * UNIT_KM[system];

/** The lower one of two equally near steps. */
export function nearestRadiusStepIndex(radiusKm: number, system: UnitSystem): number {
  const offKm = RADIUS_STEPS[system].map((_, i) => Math.abs(radiusStepToKm(i, system) - radiusKm));
  return offKm.indexOf(Math.min(...offKm));
}
