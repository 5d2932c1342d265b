/*
 * Reads the unit settings from the store and builds formatters from them. Distances and elevations
 * have separate settings, each resolved on its own.
 */
import { useMemo } from "react";
import { type UnitFormats, unitFormats } from "@/geo/unitFormats";
import { resolveUnitSystem } from "@/geo/units";
import { useLanguage } from "@/i18n";
import { useAppStore } from "@/store/appStore";

/** Unit formatters for the user's settings. */
export function useUnits(): UnitFormats {
  const system = resolveUnitSystem(useAppStore((state) => state.unitSystem));
  const elevationSystem = resolveUnitSystem(useAppStore((state) => state.elevationUnitSystem));
  const precise = useAppStore((state) => state.preciseDistance);
  const language = useLanguage();
  // The same object is returned until one of the four inputs changes, so it can be a dependency of
  // other hooks.
  return useMemo(
    () => unitFormats({ system, elevationSystem, precise, language }),
    [system, elevationSystem, precise, language],
  );
}
