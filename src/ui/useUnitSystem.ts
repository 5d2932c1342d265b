import type { UnitSystem } from "@/geo/types";
import { resolveUnitSystem } from "@/geo/units";
import { useAppStore } from "@/store/appStore";

/** The units for distances, from the setting and the device. */
export function useUnitSystem(): UnitSystem {
  return resolveUnitSystem(useAppStore((state) => state.unitSystem));
}
