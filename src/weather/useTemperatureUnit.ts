/*
 * Resolves the stored unit setting to a temperature unit and follows its changes.
 */
import { resolveTemperatureUnit, type TemperatureUnit } from "@/geo/units";
import { useAppStore } from "@/store/appStore";

export function useTemperatureUnit(): TemperatureUnit {
  return resolveTemperatureUnit(useAppStore((state) => state.temperatureUnit));
}
