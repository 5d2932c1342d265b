import type { TrailPoint } from "@/geo/types";

/** GPS time and the clock of the phone may differ by this much. */
const CLOCK_TOLERANCE_MS = 10_000;

/**
 * How far the phone's clock was ahead of the last two live fixes. The smaller difference counts, since one
 * of them can be a cached fix, whose age adds to it.
 */
let aheadMs: number[] = [];
let lastFixMs = 0;

/**
 * Compares the phone's clock with the one that stamps the fixes. Takes the time of a live fix. Ignores a fix
 * that a browser reports again: its age would count as a difference between the clocks.
 */
export function compareClocks(fixMs: number): void {
  if (fixMs <= 0 || fixMs === lastFixMs) return;
  lastFixMs = fixMs;
  aheadMs = [Date.now() - fixMs, ...aheadMs.slice(0, 1)];
}

/** The current time by the clock that stamps the fixes. */
export const fixClockNow = () => Date.now() - (aheadMs.length > 0 ? Math.min(...aheadMs) : 0);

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
  const differenceMs = aheadMs.length > 1 ? Math.min(...aheadMs) : 0;
  const byMs = Math.abs(differenceMs) > CLOCK_TOLERANCE_MS ? differenceMs : 0;
  return followClock(moveTimes(points, byMs), Date.now());
}
