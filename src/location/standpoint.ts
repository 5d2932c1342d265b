import type { SharedUserLocation } from "@/store/types";

/** Of somebody who walks, as far as nothing else is known. */
export const WALKING_MPS = 1.4;
/** Twice the time after which a phone with a signal is heard, also at rest. */
const SILENCE_MS = 20_000;

const heldAtMs = new WeakMap<SharedUserLocation, number>();

/** A live position holds at the moment it comes, whatever the clock of the satellites says. */
export function holdNow(position: SharedUserLocation): SharedUserLocation {
  heldAtMs.set(position, Date.now());
  return position;
}

/** How long ago the phone was there. A clock that is set back makes no old position a new one. */
export function positionAgeMs(position: SharedUserLocation, nowMs = Date.now()): number {
  const sinceMs = Math.min(heldAtMs.get(position) ?? position.timestamp, nowMs);
  heldAtMs.set(position, sinceMs);
  return nowMs - sinceMs;
}

/** How far the user may have gone in a time without positions. */
export function strayedM(silentMs: number, speedMps: number | null = null): number {
  return silentMs < SILENCE_MS ? 0 : (silentMs / 1000) * Math.max(WALKING_MPS, speedMps ?? 0);
}

/** How far from a position the phone may be by now; null while nobody can tell. */
export function accuracyNowM(position: SharedUserLocation): number | null {
  const doubtM = strayedM(positionAgeMs(position), position.speed);
  return doubtM > 0 ? (position.accuracy ?? 0) + doubtM : position.accuracy;
}
