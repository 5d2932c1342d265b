import type { TrailPoint } from "@/geo/types";

/** GPS time and the clock of the phone may differ by this much. */
export const CLOCK_TOLERANCE_MS = 10_000;

export function moveTimes<T extends { t: number }>(records: T[], byMs: number): T[] {
  return byMs === 0 ? records : records.map((record) => ({ ...record, t: record.t + byMs }));
}

/**
 * Shifts the recorded times back if the clock of the phone was set back. The points stay in order and
 * the walk keeps its duration.
 */
export function followClock(points: TrailPoint[], now: number): TrailPoint[] {
  const aheadMs = (points.at(-1)?.t ?? now) - now;
  return aheadMs > CLOCK_TOLERANCE_MS ? moveTimes(points, -aheadMs) : points;
}
