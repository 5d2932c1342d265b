import type { TrailPoint } from "@/geo/types";

/** GPS time and the clock of the phone may differ by this much. */
const CLOCK_TOLERANCE_MS = 10_000;

/** How far the phone's clock was ahead of the last live fix. */
let aheadMs = 0;
/** The same for the live fix before that. */
let earlierMs = 0;

/** Compares the phone's clock with the one that stamps the fixes. Takes the time of a live fix. */
export function compareClocks(fixMs: number): void {
  if (fixMs <= 0) return;
  earlierMs = aheadMs;
  aheadMs = Date.now() - fixMs;
}

/** The current time by the clock that stamps the fixes. */
export const fixClockNow = () => Date.now() - aheadMs;

export function moveTimes<T extends { t: number }>(records: T[], byMs: number): T[] {
  return byMs === 0 ? records : records.map((record) => ({ ...record, t: record.t + byMs }));
}

/**
 * Shifts the recorded times back if their clock was set back. The points stay in order and the walk
 * keeps its duration.
 */
export function followClock(points: TrailPoint[], now: number): TrailPoint[] {
  const laterMs = (points.at(-1)?.t ?? now) - now;
  return laterMs > CLOCK_TOLERANCE_MS ? moveTimes(points, -laterMs) : points;
}

/** Moves the points of a running recording, which have the times of their fixes, to the phone's clock. */
export function toPhoneClock(points: TrailPoint[]): TrailPoint[] {
  // The last live fix can be a cached one: its age is no difference between the clocks.
  const differenceMs = Math.min(aheadMs, earlierMs);
  const byMs = Math.abs(differenceMs) > CLOCK_TOLERANCE_MS ? differenceMs : 0;
  return followClock(moveTimes(points, byMs), Date.now());
}
