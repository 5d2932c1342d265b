import { isRough } from "@/geo/accuracy";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { i18n } from "@/i18n";
import { accuracyNowM, positionAgeMs } from "@/location/positionAge";
import { newestPositionMs } from "@/location/sharedLocation";
import { useAppStore } from "@/store/appStore";
import type { Pin, Trail } from "@/store/types";

/** Value of `recordingTrailPinId` until the first position, where the pin is created. */
export const AWAITED_PIN_ID = "awaited";

/** A position counts for this long, wherever the app was since: nobody gets far on foot in this time. */
const RECENT_MS = 60_000;

type Standpoint = LatLng & { accuracy: number | null };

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

/**
 * The last position, with an accuracy that allows for its age. Null if the user may be elsewhere by now: it is over a
 * minute old, and the phone has had no position since the app came to the foreground at `openedAt`.
 */
export function findStandpoint(openedAt = -Infinity): Standpoint | null {
  const { sharedUserLocation: known } = useAppStore.getState();
  if (!known) return null;
  const ageMs = positionAgeMs(known);
  const confirmedAt = Math.max(Date.now() - ageMs, newestPositionMs());
  if (ageMs > RECENT_MS && confirmedAt <= openedAt) return null;
  return { ...known, accuracy: accuracyNowM(known) };
}

/** Adds the pin of a new trail and returns its id. */
export function addTrailPin({ latitude, longitude, accuracy }: Standpoint): string {
  return useAppStore.getState().addPin({
    name: i18n.t("trail.newTrailPin"),
    latitude,
    longitude,
    category: "route",
    photoUri: null,
    ...(accuracy === null ? {} : { accuracy }),
  });
}

/** Whether the user is at the pin. If it has a trail, which would be replaced, a rough position isn't enough. */
function isAtPin({ accuracy, ...here }: Standpoint, pin: Pin): boolean {
  const { pins, trails, trailStartThresholdM } = useAppStore.getState();
  // While the question was open, the pin may have expired, or the user may have gone on.
  if (!pins.some(({ id }) => id === pin.id)) return false;
  if (pin.id in trails && isRough(accuracy)) return false;
  return distanceBetween(here, pin) - (accuracy ?? 0) <= 2 * trailStartThresholdM;
}

/**
 * Starts a recording at the chosen pin if the user is there, otherwise at a new one. Pass `openedAt` if the user has
 * chosen: a position from before the app came to the foreground doesn't prove where they are.
 */
export function startRecording(pin: Pin | null, openedAt?: number): void {
  const { recordingTrailPinId, startTrailRecording } = useAppStore.getState();
  // Another window may have started a recording meanwhile.
  if (recordingTrailPinId !== null) return;
  const here = findStandpoint(openedAt);
  if (pin && here && isAtPin(here, pin)) startTrailRecording(pin.id, false, here);
  else startTrailRecording(here ? addTrailPin(here) : AWAITED_PIN_ID, true);
}
