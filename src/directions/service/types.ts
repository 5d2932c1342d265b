import type { LatLng, TravelMode } from "@/geo/types";

/** In the order in which routes are asked for and shown. */
export const TRAVEL_MODES = ["walking", "cycling", "driving"] as const satisfies TravelMode[];

export const TRAFFIC_LEVELS = ["light", "moderate", "heavy"] as const;
export type TrafficLevel = (typeof TRAFFIC_LEVELS)[number];

/** A planned way. Nobody changes it: its elevation profile is kept by the record itself. */
export interface DirectionsRoute {
  mode: TravelMode;
  distanceM: number;
  durationS: number;
  /** From the start to the end, at least two. */
  points: LatLng[];
  /** The nearest places on a street. */
  snappedOrigin: LatLng | null;
  snappedDestination: LatLng | null;
  /** What the way usually takes at this time of the day. */
  typicalDurationS: number | null;
  traffic: TrafficLevel | null;
}
