import { distanceBetween } from "@/geo/geodesy";
import {
  RALLY_AT_PIN_RADIUS_M,
  RALLY_NEARBY_PIN_MAX,
  RALLY_NEARBY_PIN_RADIUS_M,
} from "@/rules/rally";
import type { Pin } from "@/store/types";

interface NearbyPin {
  pin: Pin;
  /** Distance in metres. */
  d: number;
}

/** The user's pins near a member, nearest first. */
export function nearbyPinsAround(
  pins: readonly Pin[],
  latitude: number,
  longitude: number,
): NearbyPin[] {
  return pins
    .map((pin) => ({ pin, d: distanceBetween(pin, { latitude, longitude }) }))
    .filter(({ d }) => d <= RALLY_NEARBY_PIN_RADIUS_M)
    .sort((a, b) => a.d - b.d)
    .slice(0, RALLY_NEARBY_PIN_MAX);
}

/** The nearest pin if it is close enough to say that the member is there, and their position accurate enough. */
export function pinAtMember(
  [nearest]: readonly NearbyPin[],
  accuracyM: number | null = null,
): Pin | null {
  if ((accuracyM ?? 0) > RALLY_AT_PIN_RADIUS_M) return null;
  return nearest && nearest.d <= RALLY_AT_PIN_RADIUS_M ? nearest.pin : null;
}
