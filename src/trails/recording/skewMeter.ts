import { CLOCK_TOLERANCE_MS } from "@/geo/trail/trailClock";

/** Fixes in quicker succession were delayed, so they can't be used to compare the clocks. */
const MIN_INTERVAL_MS = 500;
/** Largest difference between the intervals in the two clocks, as a share of the interval. */
const MAX_DIFFERENCE = 0.25;

/**
 * Measures how far the phone's clock is ahead of the clock that stamps its fixes: satellite time and the
 * clock of a phone without a network can differ by minutes. The returned function takes each fix. It
 * trusts a difference once the interval between two fixes is the same in both clocks, and returns null
 * until then.
 */
export function createSkewMeter() {
  let before = { stampMs: -Infinity, nowMs: -Infinity };
  let skewMs: number | null = null;
  return (stampMs: number, nowMs: number): number | null => {
    const stampIntervalMs = stampMs - before.stampMs;
    const intervalMs = nowMs - before.nowMs;
    before = { stampMs, nowMs };
    const isLive =
      intervalMs >= MIN_INTERVAL_MS &&
      Math.abs(stampIntervalMs - intervalMs) <=
        Math.max(MIN_INTERVAL_MS, intervalMs * MAX_DIFFERENCE);
    const aheadMs = nowMs - stampMs;
    // Each fix has another delay, which is no change of a clock.
    if (isLive && Math.abs(aheadMs - (skewMs ??= 0)) > CLOCK_TOLERANCE_MS) skewMs = aheadMs;
    return skewMs;
  };
}
