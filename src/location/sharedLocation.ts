import { isRough } from "@/geo/accuracy";
import { distanceBetween } from "@/geo/geodesy";
import { compareClocks } from "@/geo/trail/trailClock";
import type { LocationFix } from "@/platform/location/types";
import { useAppStore } from "@/store/appStore";
import type { SharedUserLocation } from "@/store/types";
import {
  accuracyNowM,
  MAX_POSITION_AGE_MS,
  positionAgeMs,
  stampWithDeviceTime,
} from "./positionAge";

/** Devices report an unknown course or its accuracy as a negative value. */
function known(value: number | null | undefined): number | null {
  return value != null && Number.isFinite(value) && value >= 0 ? value : null;
}

export function fromLastKnownFix({ coords, timestamp, mocked }: LocationFix): SharedUserLocation {
  return {
    latitude: coords.latitude,
    longitude: coords.longitude,
    accuracy: coords.accuracy ?? null,
    speed: coords.speed ?? null,
    timestamp,
    altitude: coords.altitude ?? null,
    altitudeAccuracy: coords.altitudeAccuracy ?? null,
    mocked: mocked ?? false,
  };
}

export function fromLiveFix(fix: LocationFix): SharedUserLocation {
  compareClocks(fix.timestamp);
  return stampWithDeviceTime({
    ...fromLastKnownFix(fix),
    course: known(fix.coords.heading),
    courseAccuracy: known(fix.coords.courseAccuracy),
    speedAccuracy: known(fix.coords.speedAccuracy),
  });
}

/**
 * Whether the last position is kept, since the next one is rough and less accurate. False if the two are so far apart
 * that the user must have moved.
 */
function isBetter(last: SharedUserLocation, next: SharedUserLocation): boolean {
  const [lastM, nextM] = [accuracyNowM(last) ?? 0, accuracyNowM(next) ?? 0];
  return (
    !isRough(last.accuracy) &&
    positionAgeMs(last) <= MAX_POSITION_AGE_MS &&
    isRough(nextM) &&
    nextM > lastM &&
    distanceBetween(last, next) <= lastM + nextM
  );
}

const listeners = new Set<() => void>();

/** Calls the listener for each position of the phone, even if `sharePosition` keeps the last one. */
export function onNewPosition(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

let newestMs = 0;
/** When the phone last had a position, even if `sharePosition` kept an older one. */
export const newestPositionMs = () => newestMs;

/** Writes a position into the store, unless it is rough and the last one is better. */
export function sharePosition(position: SharedUserLocation): void {
  const { sharedUserLocation, setSharedUserLocation, setLocationLockFailed } =
    useAppStore.getState();
  if (!sharedUserLocation || !isBetter(sharedUserLocation, position)) {
    setSharedUserLocation(position);
  }
  newestMs = Date.now() - positionAgeMs(position);
  setLocationLockFailed(false);
  for (const call of listeners) call();
}
