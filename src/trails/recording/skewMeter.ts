import { CLOCK_TOLERANCE_MS } from "@/geo/trail/trailClock";

/** Fixes that were held back come faster than they were taken. */
const MIN_PASSED_MS = 500;
const MOST_DIFFERENCE = 0.25;

/**
 * Fixes may be stamped by the satellites' clock, from which that of a phone without a network can be
 * minutes away. Told each fix as it comes, it answers how far the phone is ahead: known once two in a
 * row were as far apart in both clocks.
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
