import { WALKING_MPS } from "@/platform/location/types";
import type { SharedUserLocation } from "@/store/types";

/** With a signal there is a fix at least every 10 s, even at rest. */
const MIN_AGE_MS = 20_000;

/** An older position doesn't count as the current one. */
export const MAX_POSITION_AGE_MS = 600_000;

/** When positions were received, by the clock and by `performance.now()`. */
const received = new WeakMap<SharedUserLocation, { dateMs: number; uptimeMs: number }>();

/** Marks a live fix as taken now: GPS time can differ from the phone's clock. */
export function stampWithDeviceTime(position: SharedUserLocation): SharedUserLocation {
  received.set(position, { dateMs: Date.now(), uptimeMs: performance.now() });
  return position;
}

/** Age of a position. It never shrinks when the phone's clock is set back. */
export function positionAgeMs(position: SharedUserLocation, nowMs = Date.now()): number {
  const nowUptimeMs = performance.now();
  const { dateMs, uptimeMs } = received.get(position) ?? {
    dateMs: position.timestamp,
    uptimeMs: nowUptimeMs,
  };
  // Both count: the clock can be set back, and `performance.now()` may stop while the phone sleeps.
  const sinceMs = Math.min(dateMs, nowMs - (nowUptimeMs - uptimeMs));
  received.set(position, { dateMs: sinceMs, uptimeMs });
  return nowMs - sinceMs;
}

/** Whether a position is over 20 s old, so that the user may have moved on. */
export const isOutdated = (ageMs: number) => ageMs >= MIN_AGE_MS;

/** Distance the user may have covered since the last fix; 0 for the first 20 s. */
export function driftM(ageMs: number, speedMps: number | null = null): number {
  return !isOutdated(ageMs) ? 0 : (ageMs / 1000) * Math.max(WALKING_MPS, speedMps ?? 0);
}

/** Accuracy of a position, widened by its age; null if the fix had none. */
export function accuracyNowM(position: SharedUserLocation): number | null {
  const uncertaintyM = driftM(positionAgeMs(position), position.speed);
  return uncertaintyM > 0 ? (position.accuracy ?? 0) + uncertaintyM : position.accuracy;
}
