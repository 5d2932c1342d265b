/*
 * Checks when a position turns from fresh to slow to last known, how long a member's position
 * counts as here, and when a request is answered or runs out. The functions take the time as an
 * argument, so the cases sit exactly on the limits and 1 ms before them without a fake clock.
 */
import { expect, test } from "vitest";
import { RALLY_ASK_FRESH_MS, RALLY_ASK_TIMEOUT_MS } from "@/rules/rally";
import { lastKnownAfterMs, memberHereUntil, resolveAskState, resolveFreshness } from "./freshness";

const MINUTE = 60_000;
const NOW = 1e12;

// Without an interval the limits are 10 and 40 minutes, two and eight times five minutes. With 30
// minutes the fresh limit is 60, above the cap of 45; it is compared first, so "slow" never
// occurs.
test.each([
  [undefined, 10 * MINUTE - 1, "fresh"],
  [undefined, 10 * MINUTE, "slow"],
  [0, 40 * MINUTE - 1, "slow"],
  [undefined, 40 * MINUTE, "lastKnown"],
  // Eight intervals of ten minutes, but never more than three quarters of an hour.
  [10 * MINUTE, 45 * MINUTE, "lastKnown"],
  // Where two intervals are longer than that, a position is fresh until it is lost.
  [30 * MINUTE, 59 * MINUTE, "fresh"],
  [30 * MINUTE, 60 * MINUTE, "lastKnown"],
])("published every %s ms and %i ms old: %s", (interval, ageMs, tier) => {
  expect(resolveFreshness(NOW - ageMs, NOW, interval)).toEqual({ tier, ageMs });
});

test("a missing position has no age; one from the future counts as fresh", () => {
  expect(resolveFreshness(null, NOW)).toEqual({ tier: "unknown", ageMs: 0 });
  expect(resolveFreshness(NOW + 1, NOW)).toEqual({ tier: "fresh", ageMs: 0 });
  // 8 × 3 = 24 minutes, which is below the cap.
  expect(lastKnownAfterMs(3 * MINUTE)).toBe(24 * MINUTE);
});

// Accuracy is checked before the time: 51 m gives 0 even without a time, whereas a missing time at
// 50 m sets no limit.
test.each([
  [NOW, 50, NOW + MINUTE],
  [NOW, null, NOW + MINUTE],
  [null, 50, Infinity],
  [NOW, 51, 0],
  [null, 51, 0],
])("a member's position of %s with an accuracy of %s m counts until %d", (at, accuracyM, until) => {
  expect(memberHereUntil(at, accuracyM)).toBe(until);
});

test("a request is answered by a position taken just before it, or runs out", () => {
  const asked = NOW;
  expect(resolveAskState(asked - RALLY_ASK_FRESH_MS, asked, NOW)).toBeNull();
  const old = asked - RALLY_ASK_FRESH_MS - 1;
  expect(resolveAskState(old, asked, asked + RALLY_ASK_TIMEOUT_MS - 1)).toBe("asking");
  expect(resolveAskState(null, asked, asked + RALLY_ASK_TIMEOUT_MS)).toBe("notResponding");
  expect(resolveAskState(old, null, NOW)).toBeNull();
});
