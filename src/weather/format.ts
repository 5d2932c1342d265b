/*
 * Turns stored values, in °C, hPa, fractions and milliseconds, into what the user reads.
 * Temperatures pass through displayTemperature, so texts and differences share the same rounding.
 */
import type { UnitSystem } from "@/geo/types";
import type { TemperatureUnit } from "@/geo/units";
import { formatClock } from "@/i18n/relativeTime";

const HPA_TO_INHG = 0.0295299830714;

export const celsiusToFahrenheit = (celsius: number) => celsius * 1.8 + 32;

/** Whole degrees in the unit. */
export function displayTemperature(celsius: number, unit: TemperatureUnit): number {
  // Converts before rounding: 20.4 °C is 68.72 °F and shows as 69, while 20 °C would give 68.
  return Math.round(unit === "fahrenheit" ? celsiusToFahrenheit(celsius) : celsius);
}

/** "−3°". */
export function formatTemperature(celsius: number, unit: TemperatureUnit): string {
  const degrees = displayTemperature(celsius, unit);
  // The sign depends on the rounded number, so −0.4 shows as "0°" without a minus.
  return `${degrees < 0 ? "−" : ""}${Math.abs(degrees)}°`;
}

/** Null if both temperatures are displayed alike. */
export function feelsLikeDelta(
  temperatureC: number,
  feelsLikeC: number,
  unit: TemperatureUnit,
): number | null {
  // A difference of 0 becomes null: 19.6° and 20.4° both display as 20°.
  return displayTemperature(feelsLikeC, unit) - displayTemperature(temperatureC, unit) || null;
}

export const formatPercent = (fraction: number) => `${Math.round(fraction * 100)}%`;
export const formatPrecipChance = formatPercent;
export const formatHumidity = formatPercent;

export function formatPressureParts(
  hPa: number,
  unitSystem: UnitSystem,
): { value: string; unit: string } {
  // 1013 hPa gives "29.91" in inches, which need the decimals.
  return unitSystem === "imperial"
    ? { value: (hPa * HPA_TO_INHG).toFixed(2), unit: "inHg" }
    : { value: String(Math.round(hPa)), unit: "hPa" };
}

/** "1013 hPa". */
export function formatPressure(hPa: number, unitSystem: UnitSystem): string {
  const { value, unit } = formatPressureParts(hPa, unitSystem);
  return `${value} ${unit}`;
}

/** "3 PM" in place of "3:00 PM"; other times stay as they are. */
export function formatHourLabel(time: number, locale: string | undefined): string {
  // Needs a space and a suffix after the minutes, so "15:00" keeps them.
  return formatClock(time, locale).replace(/^(\d{1,2}):00(\s\S+)$/, "$1$2");
}

/** Whole hours and minutes; 0 for a negative duration. */
export function splitDuration(ms: number): { hours: number; minutes: number } {
  // Rounds down: 5,430,000 ms are 90 full minutes, thus 1 hour and 30 minutes.
  const minutes = Math.max(0, Math.floor(ms / 60_000));
  return { hours: Math.floor(minutes / 60), minutes: minutes % 60 };
}
