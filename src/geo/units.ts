/*
 * Turns the unit settings into concrete units and supplies the speed factors. An explicit setting
 * is returned as it is; "auto" asks the device's first locale for its own preference and then
 * falls back to lists of regions, ending at metric and Celsius.
 */
import type { TextKey } from "@/i18n";
import { getDeviceLocales } from "@/platform/locale";
import type { UnitSystem } from "./types";

export const M_PER_NAUTICAL_MILE = 1852;
export const M_PER_MILE = 1609.344;
/**
 * Rounded, unlike the two mile lengths, which are exact by definition.
 */
export const FT_PER_M = 3.28084;
/** Not translated. */
export const NAUTICAL_MILE_ABBREV = "NM";

export type TemperatureUnit = "celsius" | "fahrenheit";

/**
 * Upper case is required here, because `isRegionIn` converts only the region it looks up.
 */
const IMPERIAL_REGIONS = ["US", "GB", "LR", "MM"];
const FAHRENHEIT_REGIONS = ["US", "BS", "BZ", "KY", "PW", "FM", "MH"];

/** "auto" depends on the device's first locale. */
export function resolveUnitSystem(setting: "auto" | UnitSystem): UnitSystem {
  if (setting !== "auto") return setting;
  const [locale] = getDeviceLocales();
  if (locale?.measurementSystem) {
    // Whatever is not "metric" counts as imperial, "uk" included.
    return locale.measurementSystem === "metric" ? "metric" : "imperial";
  }
  return isRegionIn(IMPERIAL_REGIONS, locale?.regionCode) ? "imperial" : "metric";
}

export function resolveTemperatureUnit(setting: "auto" | TemperatureUnit): TemperatureUnit {
  if (setting !== "auto") return setting;
  const [locale] = getDeviceLocales();
  // Null or absent leaves the choice to the region.
  if (locale?.temperatureUnit) return locale.temperatureUnit;
  return isRegionIn(FAHRENHEIT_REGIONS, locale?.regionCode) ? "fahrenheit" : "celsius";
}

function isRegionIn(regions: string[], region: string | null | undefined): boolean {
  return regions.includes(region?.toUpperCase() ?? "");
}

interface SpeedUnitInfo {
  unitKey: TextKey;
  /** Converts from metres per second. */
  factor: number;
}

type SpeedFormat = "perHour" | "perSecond";

/**
 * Nautical has no small unit of its own and shows metres per second. Its factor for knots is 3600
 * / 1852, about 1.944.
 */
const SPEED_UNITS: Record<UnitSystem, Record<SpeedFormat, SpeedUnitInfo>> = {
  metric: {
    perHour: { unitKey: "units.kmh", factor: 3.6 },
    perSecond: { unitKey: "units.mps", factor: 1 },
  },
  imperial: {
    perHour: { unitKey: "units.mph", factor: 2.2369362920544 },
    perSecond: { unitKey: "units.fts", factor: FT_PER_M },
  },
  nautical: {
    perHour: { unitKey: "units.kn", factor: 3600 / M_PER_NAUTICAL_MILE },
    perSecond: { unitKey: "units.mps", factor: 1 },
  },
};

export function speedUnitInfo(system: UnitSystem, format: SpeedFormat): SpeedUnitInfo {
  return SPEED_UNITS[system][format];
}
