import { isPosition } from "@/geo/geodesy";
import type { SharedUserLocation } from "@/store/types";

export const GPS_LOG_VERSION = 1;

/** First line of a log. */
export interface GpsLogHeader {
  startedAt: number;
  /** Degrees, east positive. */
  declination: number;
  headingTrim: number;
}

/** An accepted fix; missing values are null. */
export interface LogFix {
  type: "fix";
  /** Time of reception; `t` is the time of the fix. Both in ms since the epoch. */
  rt: number;
  t: number;
  lat: number;
  lng: number;
  acc: number | null;
  spd: number | null;
  spdAcc: number | null;
  crs: number | null;
  crsAcc: number | null;
  alt: number | null;
  altAcc: number | null;
}

/** One line of a log, whose keys are written in this order. */
export type GpsLogLine =
  | ({ type: "header"; v: number; platform: string } & GpsLogHeader)
  | LogFix
  /** A rotation vector sample: quaternion, the device's own heading, accuracy. */
  | {
      type: "rv";
      rt: number;
      q: [x: number, y: number, z: number, w: number];
      hd: number | null;
      a: number;
    }
  /** Headings on the map, and the state of its camera. */
  | { type: "view"; rt: number; shown: number; compass: number; map: number; cam: string }
  /** Source of the travel heading, and why it changed. */
  | { type: "tm"; rt: number; src: string; mode: string; why: string }
  /** Start and changes of the navigation. */
  | { type: "nav"; rt: number; mode: string; route?: [lat: number, lng: number][]; why?: string };

export function rounded(value: number, decimals: number): number {
  return Math.round(value * 10 ** decimals) / 10 ** decimals;
}

function known(value: number | null | undefined, decimals: number): number | null {
  return value != null && Number.isFinite(value) ? rounded(value, decimals) : null;
}

export function toLogFix(rt: number, location: SharedUserLocation): LogFix {
  return {
    type: "fix",
    rt,
    t: location.timestamp ?? rt,
    lat: rounded(location.latitude, 7),
    lng: rounded(location.longitude, 7),
    acc: known(location.accuracy, 2),
    spd: known(location.speed, 3),
    spdAcc: known(location.speedAccuracy, 3),
    crs: known(location.course, 2),
    crsAcc: known(location.courseAccuracy, 2),
    alt: known(location.altitude, 2),
    altAcc: known(location.altitudeAccuracy, 2),
  };
}

/** Converts a logged fix; its times are moved by `laterMs`. */
export function fromLogFix(fix: LogFix, laterMs: number): SharedUserLocation {
  return {
    latitude: fix.lat,
    longitude: fix.lng,
    accuracy: fix.acc,
    speed: fix.spd,
    timestamp: fix.t + laterMs,
    altitude: fix.alt,
    altitudeAccuracy: fix.altAcc,
    mocked: false,
    course: fix.crs,
    courseAccuracy: fix.crsAcc,
    speedAccuracy: fix.spdAcc,
  };
}

/** Skips damaged lines, such as one cut off when the battery ran out. */
function parseLine(text: string): GpsLogLine[] {
  try {
    const line = JSON.parse(text) as GpsLogLine | null;
    if (line?.type === "fix") {
      const { rt, t, lat, lng } = line;
      const isComplete = [rt, t, lat, lng].every(Number.isFinite);
      return isComplete && isPosition({ latitude: lat, longitude: lng }) ? [line] : [];
    }
    return line?.type ? [line] : [];
  } catch {
    return [];
  }
}

export const parseGpsLog = (text: string): GpsLogLine[] => text.split("\n").flatMap(parseLine);

export const fixesOf = (lines: readonly GpsLogLine[]): LogFix[] =>
  lines.filter((line) => line.type === "fix");
