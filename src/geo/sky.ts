/*
 * Answers where the sun and moon stand and which rise, set or twilight window comes next, using
 * suncalc for the astronomy. The searches compute the events for today and, where needed, for
 * following days, and take the first that is still ahead of `now`; golden and blue hour share one
 * such search and differ in the pairs of events they pass in. Nothing is stored between calls. A
 * missing event is a normal result near the poles and is reported by its own kind, or by null.
 */
import {
  getMoonIllumination,
  getMoonPosition,
  getMoonTimes,
  getPosition,
  getTimes,
  type SunTimes,
} from "suncalc";

export interface SunPosition {
  /** Clockwise from true north, in [0, 360). */
  azimuthDeg: number;
  /**
   * Height above the horizon, negative below it.
   */
  altitudeDeg: number;
}

export interface MoonInfo extends SunPosition {
  /** Illuminated fraction, 0 to 1. */
  illumination: number;
  /** 0 new, 0.25 first quarter, 0.5 full, 0.75 last quarter. */
  phase: number;
  /**
   * True before the full moon; a phase of exactly 0.5 counts as waning.
   */
  waxing: boolean;
}

/**
 * The date and azimuth exist only for an event that was found, so check `kind` first. The azimuth
 * is the direction at the time of the event, not now.
 */
export type RiseSet =
  | { kind: "rises" | "sets"; date: Date; azimuthDeg: number }
  | { kind: "alwaysUp" | "alwaysDown" };

/**
 * The start belongs to the window, the end does not.
 */
export type DaylightWindow =
  | { kind: "active" | "upcoming"; start: Date; end: Date }
  | { kind: "none" };

type MoonPhaseName =
  | "newMoon"
  | "waxingCrescent"
  | "firstQuarter"
  | "waxingGibbous"
  | "fullMoon"
  | "waningGibbous"
  | "lastQuarter"
  | "waningCrescent";

const DAY_MS = 86_400_000;
/** Events are searched for today and on the next two days. */
const SEARCH_DAYS = [0, 1, 2];

export function getSunPosition(now: Date, latitude: number, longitude: number): SunPosition {
  // The angles are passed on unconverted: callers rely on suncalc for degrees clockwise from
  // north.
  const { azimuth, altitude } = getPosition(now, latitude, longitude);
  return { azimuthDeg: azimuth, altitudeDeg: altitude };
}

export function getMoonInfo(now: Date, latitude: number, longitude: number): MoonInfo {
  const { azimuth, altitude } = getMoonPosition(now, latitude, longitude);
  // The illuminated fraction and the phase depend on the time alone, not on the place.
  const { fraction, phase } = getMoonIllumination(now);
  return {
    azimuthDeg: azimuth,
    altitudeDeg: altitude,
    illumination: fraction,
    phase,
    waxing: phase < 0.5,
  };
}

/** The next sunset during the day, the next sunrise at night. */
export function getSunRiseSet(now: Date, latitude: number, longitude: number): RiseSet {
  const isUp = getSunPosition(now, latitude, longitude).altitudeDeg >= 0;
  for (const days of SEARCH_DAYS) {
    const { sunrise, sunset } = getTimes(daysLater(now, days), latitude, longitude);
    const date = isUp ? sunset : sunrise;
    // Today's event may be missing or over: at 23:30 on a June night in London the sunrise of that
    // date has passed, and the next day's is used.
    if (!isLater(date, now)) continue;
    const { azimuthDeg } = getSunPosition(date, latitude, longitude);
    return { kind: isUp ? "sets" : "rises", date, azimuthDeg };
  }
  // With no suitable event on any of the days, the present state is taken to last.
  return { kind: isUp ? "alwaysUp" : "alwaysDown" };
}

export function getMoonRiseSet(now: Date, latitude: number, longitude: number): RiseSet {
  const isUp = getMoonPosition(now, latitude, longitude).altitude >= 0;
  for (const days of SEARCH_DAYS) {
    const times = getMoonTimes(daysLater(now, days), latitude, longitude);
    if (times.alwaysUp) return { kind: "alwaysUp" };
    if (times.alwaysDown) return { kind: "alwaysDown" };
    // The moon rises and sets later from day to day, so a day can lack one of the two events; the
    // next day is then tried.
    const date = isUp ? times.set : times.rise;
    if (!isLater(date, now)) continue;
    const { azimuth } = getMoonPosition(date, latitude, longitude);
    return { kind: isUp ? "sets" : "rises", date, azimuthDeg: azimuth };
  }
  return { kind: isUp ? "alwaysUp" : "alwaysDown" };
}

/**
 * The pairs must be in order of time, morning before evening, because the search returns the first
 * one that fits.
 */
export function getGoldenHour(now: Date, latitude: number, longitude: number): DaylightWindow {
  return resolveWindow(now, latitude, longitude, (times) => [
    [times.sunrise, times.goldenHourEnd],
    [times.goldenHour, times.sunset],
  ]);
}

export function getBlueHour(now: Date, latitude: number, longitude: number): DaylightWindow {
  return resolveWindow(now, latitude, longitude, (times) => [
    [times.dawn, times.sunrise],
    [times.sunset, times.dusk],
  ]);
}

/** The next dusk; null if there is none today or tomorrow. */
export function getLastLight(now: Date, latitude: number, longitude: number): Date | null {
  const dusks = [0, 1].map((days) => getTimes(daysLater(now, days), latitude, longitude).dusk);
  // Null covers places where the sky does not get dark enough for a dusk, as in the polar summer.
  return dusks.find((dusk) => isLater(dusk, now)) ?? null;
}

export function getMoonPhaseName(phase: number): MoonPhaseName {
  // Wraps any number of cycles into [0, 1). The second step is for negative values, whose
  // remainder is negative in JavaScript: -0.25 becomes 0.75.
  const turn = ((phase % 1) + 1) % 1;
  if (turn < 0.03 || turn > 0.97) return "newMoon";
  if (turn < 0.22) return "waxingCrescent";
  // The four main phases are moments, so each gets a band of 0.06 around its exact value, here
  // 0.22 to 0.28, and the phases between them fill the rest.
  if (turn < 0.28) return "firstQuarter";
  if (turn < 0.47) return "waxingGibbous";
  if (turn < 0.53) return "fullMoon";
  if (turn < 0.72) return "waningGibbous";
  if (turn < 0.78) return "lastQuarter";
  return "waningCrescent";
}

/** Missing if the event does not happen on that day. */
type EventTime = Date | null | undefined;

/** The current window, or else the next one. */
function resolveWindow(
  now: Date,
  latitude: number,
  longitude: number,
  windowsOf: (times: SunTimes) => [start: EventTime, end: EventTime][],
): DaylightWindow {
  for (const days of SEARCH_DAYS) {
    const times = getTimes(daysLater(now, days), latitude, longitude);
    for (const [start, end] of windowsOf(times)) {
      // One missing edge rules out this window only; the other window of the day can still match.
      if (!start || !end) continue;
      if (start <= now && now < end) return { kind: "active", start, end };
      // A window that is over passes both checks, and the loop goes on to the next one.
      if (start > now) return { kind: "upcoming", start, end };
    }
  }
  return { kind: "none" };
}

function daysLater(now: Date, days: number): Date {
  // Steps of exactly 24 hours, unaffected by daylight saving time.
  return new Date(now.getTime() + days * DAY_MS);
}

function isLater(date: EventTime, now: Date): date is Date {
  // Null must be excluded first, since a comparison would treat it as 0. An invalid date compares
  // as false and so counts as not later.
  return date != null && date > now;
}
