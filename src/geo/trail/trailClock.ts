import type { TrailPoint } from "@/geo/types";

/** The clocks of the phone and of its fixes may differ by this much. */
export const CLOCK_TOLERANCE_MS = 10_000;

export function moveTimes<T extends { t: number }>(records: T[], byMs: number): T[] {
  return byMs === 0 ? records : records.map((record) => ({ ...record, t: record.t + byMs }));
}

/**
 * Moves the times of a recording back when the phone's clock was set back, so that later points
 * follow earlier ones and the walk keeps its duration.
 */
export function followClock(points: TrailPoint[], now: number): TrailPoint[] {
  const aheadMs = (points.at(-1)?.t ?? now) - now;
  return aheadMs > CLOCK_TOLERANCE_MS ? moveTimes(points, -aheadMs) : points;
}
