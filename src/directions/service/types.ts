import type { LatLng, TravelMode } from "@/geo/types";

/** In the order in which routes are requested and shown. */
export const TRAVEL_MODES = ["walking", "cycling", "driving"] as const satisfies TravelMode[];

export const TRAFFIC_LEVELS = ["light", "moderate", "heavy"] as const;
export type TrafficLevel = (typeof TRAFFIC_LEVELS)[number];

/** Never modified, because its elevation profile is cached for the object. */
export interface DirectionsRoute {
  mode: TravelMode;
  distanceM: number;
  durationS: number;
  /** At least two, from the start to the end. */
  points: LatLng[];
  /** The start and the destination, moved to the nearest street. */
  snappedOrigin: LatLng | null;
  snappedDestination: LatLng | null;
  /** Usual travel time at this time of day; null if unknown. */
  typicalDurationS: number | null;
  traffic: TrafficLevel | null;
}
