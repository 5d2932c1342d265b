/** A position in WGS84 decimal degrees. */
export interface LatLng {
  latitude: number;
  longitude: number;
}

export interface TrailPoint extends LatLng {
  /** Time of the fix, ms since the epoch. All points of a drawn trail have the same time. */
  t: number;
  /** Metres; null for drawn and imported points. */
  accuracy: number | null;
  /** Air pressure at `t`; null without a barometer sample near that time. */
  pressureHpa?: number | null;
  /**
   * Whether the signal was lost before this point. Set when a recording is thinned; if absent,
   * distance and time decide.
   */
  gap?: boolean;
  /** The recording was interrupted before this point: the hop to it does not count as walked. */
  resumed?: true;
}

/** One barometer reading of a recording. */
export interface PressureSample {
  t: number;
  hPa: number;
}

/** Terrain profile of a trail, stored with it. */
export interface TrailElevation {
  spacingM: number;
  lengthM: number;
  provider: string;
  fetchedAt: number;
  /** One altitude per sample, gaps filled; empty when the profile is unavailable. */
  altitudesM: number[];
  unavailable?: true;
}

export type TravelMode = "walking" | "cycling" | "driving";

export type UnitSystem = "metric" | "imperial" | "nautical";
export type CoordFormat = "DD" | "DMS" | "PLUS" | "OSGB";
export type NorthMode = "true" | "magnetic";
