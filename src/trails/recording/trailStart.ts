import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { Pin, Trail } from "@/store/types";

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
