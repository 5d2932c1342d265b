import { getNumberLocale, i18n, type Translate } from "@/i18n";
import type { UnitSystem } from "./types";
import {
  FT_PER_M,
  M_PER_MILE,
  M_PER_NAUTICAL_MILE,
  NAUTICAL_MILE_ABBREV,
  speedUnitInfo,
  type TemperatureUnit,
} from "./units";

/** Shown in place of a number that is missing or not finite. */
export const NO_VALUE = "—";

/** A number ready for display, and its unit. */
export interface DistanceParts {
  value: string;
  unit: string;
}

let distancePrecision = false;

/** Follows the setting `preciseDistance`, so that code without a screen needn't read the store. */
export function setDistancePrecision(precise: boolean): void {
  distancePrecision = precise;
}

export function getDistancePrecision(): boolean {
  return distancePrecision;
}

/** Precise distances stay in metres or feet, however long they are. */
export function formatDistanceParts(
  metres: number,
  system: UnitSystem = "imperial",
  precise = getDistancePrecision(),
  oneDecimalLarge = false,
): DistanceParts {
  const small =
    system === "imperial"
      ? { count: metres * FT_PER_M, unit: i18n.t("units.ft") }
      : { count: metres, unit: i18n.t("units.m") };
  if (precise) return { value: formatWhole(small.count), unit: small.unit };
  const { count, unit } = largeUnit(metres, system);
  // 185.2 / 1852 is a rounding error less than 0.1.
  if (count + Number.EPSILON < 0.1) return { value: plainWhole(small.count), unit: small.unit };
  return {
    value: count < 10 || oneDecimalLarge ? formatOneDecimal(count) : formatWhole(count),
    unit,
  };
}

export function formatDistance(metres: number, system?: UnitSystem, precise?: boolean): string {
  return join(formatDistanceParts(metres, system, precise));
}

const LARGE_UNITS: Record<UnitSystem, { unitM: number; unit: () => string }> = {
  metric: { unitM: 1000, unit: () => i18n.t("units.km") },
  imperial: { unitM: M_PER_MILE, unit: () => i18n.t("units.mi") },
  nautical: { unitM: M_PER_NAUTICAL_MILE, unit: () => NAUTICAL_MILE_ABBREV },
};

export function largeUnit(metres: number, system: UnitSystem): { count: number; unit: string } {
  const { unitM, unit } = LARGE_UNITS[system];
  return { count: metres / unitM, unit: unit() };
}

export function formatElevationParts(
  metres: number,
  system: UnitSystem = "imperial",
): DistanceParts {
  if (system !== "imperial") return { value: plainWhole(metres), unit: i18n.t("units.m") };
  // The nearest 5 ft: altitudes are no more accurate than that.
  return {
    value: plainWhole(Math.round((metres * FT_PER_M) / 5) * 5),
    unit: i18n.t("units.ft"),
  };
}

export function formatElevation(metres: number, system?: UnitSystem): string {
  return join(formatElevationParts(metres, system));
}

export function formatAccuracy(metres: number, system: UnitSystem = "imperial"): string {
  return system === "imperial"
    ? `±${plainWhole(metres * FT_PER_M)} ${i18n.t("units.ft")}`
    : `±${plainWhole(metres)} ${i18n.t("units.m")}`;
}

export function formatWindSpeedParts(kmh: number, system: UnitSystem, t: Translate): DistanceParts {
  const { unitKey, factor } = speedUnitInfo(system, "perHour");
  return { value: plainWhole((kmh / 3.6) * factor), unit: t(unitKey) };
}

export function formatWindSpeed(kmh: number, system: UnitSystem, t: Translate): string {
  return join(formatWindSpeedParts(kmh, system, t));
}

export function formatDurationSeconds(seconds: number, t: Translate): string {
  if (!Number.isFinite(seconds)) return NO_VALUE;
  if (seconds < 60) return t("navigate.etaUnderMinute");
  const totalMinutes = Math.round(seconds / 60);
  if (totalMinutes < 60) return t("navigate.etaMinutes", { count: totalMinutes });
  const hours = Math.floor(totalMinutes / 60);
  const minutes = totalMinutes % 60;
  return minutes === 0
    ? t("navigate.etaHours", { hours })
    : t("navigate.etaHoursMinutes", { hours, minutes });
}

/** The units that a system shows, such as "m, km". */
export function unitExample(system: UnitSystem, kind: "distance" | "elevation"): string {
  const small = i18n.t(system === "imperial" ? "units.ft" : "units.m");
  if (kind === "elevation") return small;
  return small + i18n.t("units.listSeparator") + largeUnit(0, system).unit;
}

export function temperatureExample(unit: TemperatureUnit): string {
  return i18n.t(unit === "fahrenheit" ? "units.degF" : "units.degC");
}

export function formatWhole(value: number): string {
  return localized(round(value), 0);
}

export function formatOneDecimal(value: number): string {
  return localized(value, 1);
}

const numberFormats = new Map<string, Intl.NumberFormat>();

/** Number formats are cached: making one is slow on a phone, and a list needs hundreds. */
function localized(value: number, decimals: number): string {
  if (!Number.isFinite(value)) return NO_VALUE;
  const locale = getNumberLocale();
  const key = `${locale} ${decimals}`;
  let format = numberFormats.get(key);
  if (!format) {
    format = new Intl.NumberFormat(locale, {
      minimumFractionDigits: decimals,
      maximumFractionDigits: decimals,
    });
    numberFormats.set(key, format);
  }
  return format.format(value);
}

/** ASCII digits without grouping, whatever the language. */
function plainWhole(value: number): string {
  return Number.isFinite(value) ? String(round(value)) : NO_VALUE;
}

/** Adding 0 turns the "-0" of small negative numbers into "0". */
function round(value: number): number {
  return Math.round(value) + 0;
}

function join({ value, unit }: DistanceParts): string {
  return `${value} ${unit}`;
}
