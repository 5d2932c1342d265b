import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import {
  RALLY_AT_PIN_RADIUS_M,
  RALLY_NEARBY_PIN_MAX,
  RALLY_NEARBY_PIN_RADIUS_M,
} from "@/rules/rally";
import type { Pin } from "@/store/types";

interface NearbyPin {
  pin: Pin;
  distanceM: number;
}

/** The user's pins near a member, nearest first. */
export function nearbyPinsAround(pins: readonly Pin[], place: LatLng): NearbyPin[] {
  return pins
    .map((pin) => ({ pin, distanceM: distanceBetween(pin, place) }))
    .filter(({ distanceM }) => distanceM <= RALLY_NEARBY_PIN_RADIUS_M)
    .sort((a, b) => a.distanceM - b.distanceM)
    .slice(0, RALLY_NEARBY_PIN_MAX);
}

/** The nearest pin if it is close enough to say that the member is there. */
export function pinAtHand([nearest]: readonly NearbyPin[]): Pin | null {
  return nearest && nearest.distanceM <= RALLY_AT_PIN_RADIUS_M ? nearest.pin : null;
}
