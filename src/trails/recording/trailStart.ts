import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { whyNoLocation } from "@/location/locationErrors";
import type { StateFields } from "@/store/fields";
import type { LocationUnavailableReason, Pin, Trail } from "@/store/types";

/** Why a recording can't start yet. */
export type MissingPosition =
  | { kind: "locating" }
  | { kind: "noLocation"; reason: LocationUnavailableReason };

/** Null if there is a position. */
export function missingPosition(state: StateFields): MissingPosition | null {
  if (state.sharedUserLocation) return null;
  const reason = whyNoLocation(state);
  return reason ? { kind: "noLocation", reason } : { kind: "locating" };
}

/** The pin that a recording belongs to: a new one, or a saved one nearby if the user agrees. */
export type TrailStart =
  | { kind: "newPin" }
  | { kind: "startFromPin"; pin: Pin }
  | { kind: "replaceTrail"; pin: Pin };

export function chooseTrailStart(
  position: LatLng,
  pins: readonly Pin[],
  trails: Readonly<Record<string, Trail>>,
  thresholdM: number,
  now: number,
): TrailStart {
  let nearest: Pin | null = null;
  let nearestM = Infinity;
  for (const pin of pins) {
    const distanceM = distanceBetween(position, pin);
    if (distanceM >= nearestM || (pin.expiresAt ?? Infinity) <= now) continue;
    [nearest, nearestM] = [pin, distanceM];
  }
  if (!nearest || nearestM > thresholdM) return { kind: "newPin" };
  return { kind: nearest.id in trails ? "replaceTrail" : "startFromPin", pin: nearest };
}
