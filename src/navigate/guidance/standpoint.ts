import type { SharedUserLocation } from "@/store/types";
import { WALKING_MPS } from "./speed";

/** Where the user was last known to be. */
export interface Standpoint {
  fix: SharedUserLocation;
  /** When that held, by the phone's own clock. */
  heldAtMs: number;
}

/** Twice the time after which a phone with a signal is heard, also at rest. */
const SILENCE_MS = 20_000;

/** More than this share of the way, and the target may lie an hour of the clock from where it seems. */
export const MAX_STRAY_SHARE = 0.5;

/** How far the user may have gone since, for all the phone knows. */
export function strayedM({ fix, heldAtMs }: Standpoint, nowMs: number): number {
  const silentMs = nowMs - heldAtMs;
  return silentMs < SILENCE_MS ? 0 : (silentMs / 1000) * Math.max(WALKING_MPS, fix.speed ?? 0);
}
