import type { SharedUserLocation } from "@/store/types";

/** Walking speed, assumed when the fix reports none. */
export const WALKING_MPS = 1.4;
/** Fixes come at least every 10 s while there is a signal, also at rest. */
const SILENCE_MS = 20_000;

const heldAtMs = new WeakMap<SharedUserLocation, number>();

/** Marks a live fix as taken now: GPS time can differ from the phone's clock. */
export function holdNow(position: SharedUserLocation): SharedUserLocation {
  heldAtMs.set(position, Date.now());
  return position;
}

/** Age of a position. It never shrinks when the phone's clock is set back. */
export function positionAgeMs(position: SharedUserLocation, nowMs = Date.now()): number {
  const sinceMs = Math.min(heldAtMs.get(position) ?? position.timestamp, nowMs);
  heldAtMs.set(position, sinceMs);
  return nowMs - sinceMs;
}

/** Distance the user may have covered since the last fix; 0 for the first 20 s. */
export function strayedM(silentMs: number, speedMps: number | null = null): number {
  return silentMs < SILENCE_MS ? 0 : (silentMs / 1000) * Math.max(WALKING_MPS, speedMps ?? 0);
}

/** Accuracy of a position, widened by its age; null if the fix had none. */
export function accuracyNowM(position: SharedUserLocation): number | null {
  const doubtM = strayedM(positionAgeMs(position), position.speed);
  return doubtM > 0 ? (position.accuracy ?? 0) + doubtM : position.accuracy;
}
