/*
 * Turns the service's untyped JSON into a `WeatherSnapshot`. Every member passes through a reader
 * that yields null for a wrong type, and then a default, a null or an error takes its place. Only
 * the current temperature, wind direction and wind speed are indispensable. Hours and alerts are
 * read one by one, so a bad entry drops out without costing the rest.
 */
import type { WeatherHour, WeatherSnapshot } from "@/store/types";
import { compareAlerts, parseAlert } from "./alerts";
import { toCondition } from "./conditions";
import { bearing, fraction, membersOf, num, text, webLink } from "./values";

/** "network": no reply in time. "noCoverage": the service has no data for the place. */
type WeatherErrorKind = "network" | "noCoverage" | "other";

export class WeatherLookupError extends Error {
  override name = "WeatherLookupError";
  readonly kind: WeatherErrorKind;

  /**
   * `kind` is for code to branch on, `message` for people; `cause` keeps the underlying error.
   */
  constructor(kind: WeatherErrorKind, message: string, cause?: unknown) {
    super(message, { cause });
    this.kind = kind;
  }
}

const TRENDS = ["rising", "falling", "steady"] as const;

/** Leaves out members that are null. */
function present<T extends object>(members: T): { [K in keyof T]?: NonNullable<T[K]> } {
  // Only null is dropped; 0 stays, so a UV index of 0 at night survives.
  const known = Object.entries(members).filter(([, value]) => value !== null);
  return Object.fromEntries(known) as { [K in keyof T]?: NonNullable<T[K]> };
}

/** Null without a valid start. */
function readHour(value: unknown, temperatureC: number): WeatherHour | null {
  const hour = membersOf(value);
  const startsAt = num(hour["startsAt"]) ?? 0;
  // A missing start has become 0 above, so one test covers missing, zero and negative times.
  if (startsAt <= 0) return null;
  return {
    startsAt,
    temperatureC: num(hour["temperatureC"]) ?? temperatureC,
    condition: toCondition(hour["conditionCode"]),
    precipChance: fraction(hour["precipChance"]) ?? 0,
    isDaylight: hour["isDaylight"] !== false,
    ...present({
      windSpeedKph: num(hour["windSpeedKph"]),
      windFromDeg: bearing(hour["windFromDeg"]),
      uvIndex: num(hour["uvIndex"]),
      humidity: fraction(hour["humidity"]),
      pressureHpa: num(hour["pressureHpa"]),
    }),
  };
}

/**
 * Anything but an array counts as an empty list.
 */
const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/** Parses a reply of the weather service; throws if it is incomplete. */
export function mapWorkerPayload(reply: unknown): WeatherSnapshot {
  const { fetchedAt, attributionURL, current: sent, hourly, alerts } = membersOf(reply);
  const current = membersOf(sent);
  const temperatureC = num(current["temperatureC"]);
  const windFromDeg = bearing(current["windFromDeg"]);
  const windSpeedKph = num(current["windSpeedKph"]);
  // Compared with null because 0 is a valid reading: 0°, a north wind or a calm must not be
  // rejected.
  if (temperatureC === null || windFromDeg === null || windSpeedKph === null) {
    throw new WeatherLookupError("other", "Weather response missing required fields.");
  }
  if (hourly != null && !Array.isArray(hourly)) {
    throw new WeatherLookupError("network", "The weather's hours are no list.");
  }
  // `flatMap` with `?? []` removes the hours that `readHour` turned down. Hours without a
  // temperature take the current one.
  const hours = listOf(hourly).flatMap((hour) => readHour(hour, temperatureC) ?? []);
  // Lower case lets "Rising" match "rising" in `TRENDS`; a trend not listed there ends up as null.
  const trend = text(current["pressureTrend"])?.toLowerCase();
  return {
    temperatureC,
    feelsLikeC: num(current["feelsLikeC"]) ?? temperatureC,
    windFromDeg,
    windSpeedKph,
    windGustKph: num(current["windGustKph"]),
    condition: toCondition(current["conditionCode"]),
    isDaylight: current["isDaylight"] !== false,
    precipChance: hours[0]?.precipChance ?? 0,
    fetchedAt: num(fetchedAt) ?? Date.now(),
    observedAt: num(current["observedAt"]) ?? Date.now(),
    hourly: hours,
    attributionURL: webLink(attributionURL),
    pressureHpa: num(current["pressureHpa"]),
    pressureTrend: TRENDS.find((known) => known === trend) ?? null,
    uvIndex: num(current["uvIndex"]),
    humidity: fraction(current["humidity"]),
    visibilityM: num(current["visibilityM"]),
    dewPointC: num(current["dewPointC"]),
    alerts: listOf(alerts)
      .flatMap((alert) => parseAlert(alert) ?? [])
      .sort(compareAlerts),
  };
}
