import { CLOCK_TOLERANCE_MS } from "@/geo/trail/trailClock";

/** Delayed fixes arrive in quick succession, and say nothing about the clocks. */
const MIN_PASSED_MS = 500;
const MOST_DIFFERENCE = 0.25;

/**
 * Measures how far the phone's clock is ahead of the clock that stamps its fixes. Satellite time and a
 * phone without a network can differ by minutes. Called with each fix, it answers after two whose
 * distance in time is the same in both clocks.
 */
export function createSkewMeter() {
  let before = { stampMs: -Infinity, nowMs: -Infinity };
  let skewMs = 0;
  return (stampMs: number, nowMs: number): number => {
    const stampedMs = stampMs - before.stampMs;
    const passedMs = nowMs - before.nowMs;
    before = { stampMs, nowMs };
    const isLive =
      passedMs >= MIN_PASSED_MS &&
      Math.abs(stampedMs - passedMs) <= Math.max(MIN_PASSED_MS, passedMs * MOST_DIFFERENCE);
    const aheadMs = nowMs - stampMs;
    if (isLive) skewMs = Math.abs(aheadMs) > CLOCK_TOLERANCE_MS ? aheadMs : 0;
    return skewMs;
  };
}
