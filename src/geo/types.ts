/** A place on the Earth in WGS84 decimal degrees. */
export interface LatLng {
  latitude: number;
  longitude: number;
}

export interface TrailPoint extends LatLng {
  /** Fix time, ms since the epoch. A drawn trail gives all its points one shared time. */
  t: number;
  /** Metres; null for drawn and imported points. */
  accuracy: number | null;
  /** hPa at `t`; null where the recording has no barometer sample near enough. */
  pressureHpa?: number | null;
  /**
   * Whether the signal was lost before this point. Set when a line is thinned; where it is absent,
   * distance and time tell.
   */
  gap?: boolean;
  /** The recording was interrupted before this point: the way to it counts for no length. */
  resumed?: true;
}

/** One barometer reading of a recording. */
export interface PressureSample {
  t: number;
  hPa: number;
}

/** The terrain profile sampled along a trail, as it is stored with the trail. */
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
