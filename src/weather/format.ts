import type { UnitSystem } from "@/geo/types";
import type { TemperatureUnit } from "@/geo/units";

const INHG_PER_HPA = 0.0295299830714;

const toUnit = (celsius: number, unit: TemperatureUnit) =>
  unit === "fahrenheit" ? celsius * 1.8 + 32 : celsius;

/** Whole degrees, "−3°". */
export function formatTemperature(celsius: number, unit: TemperatureUnit): string {
  const degrees = Math.round(toUnit(celsius, unit));
  return `${degrees < 0 ? "−" : ""}${Math.abs(degrees)}°`;
}

export const formatPercent = (share: number) => `${Math.round(share * 100)}%`;

export function formatPressure(hPa: number, system: UnitSystem): { value: string; unit: string } {
  return system === "imperial"
    ? { value: (hPa * INHG_PER_HPA).toFixed(2), unit: "inHg" }
    : { value: String(Math.round(hPa)), unit: "hPa" };
}

/** "3 PM" for a full hour of a twelve-hour clock, else the whole time. */
export function formatHourLabel(time: number, locale: string | undefined): string {
  const text = new Intl.DateTimeFormat(locale, { hour: "numeric", minute: "2-digit" }).format(time);
  // A Korean clock tells the half of the day first, and has a word for the hour.
  if (/^\D+\d{1,2}:00$/.test(text)) {
    return new Intl.DateTimeFormat(locale, { hour: "numeric" }).format(time);
  }
  return text.replace(/^(\d{1,2}):00(\s\S+)$/, "$1$2");
}

/** Whole minutes, never below none. */
export function splitDuration(ms: number): { hours: number; minutes: number } {
  const minutes = Math.max(0, Math.floor(ms / 60_000));
  return { hours: Math.floor(minutes / 60), minutes: minutes % 60 };
}
