/*
 * Checks the rules for the watch's update rate, mostly as tables of cases: the distance to the
 * target picks a tier, and the tier with the power mode, escalation and following gives the watch
 * options. Two further tables cover which fixes are kept and when silence counts as a failed lock.
 * The functions keep no state, so each row passes in the previous tier or fix, and the order of
 * the rows doesn't matter.
 */
import { describe, expect, test } from "vitest";
import type { UnitSystem } from "@/geo/types";
import { LocationAccuracy } from "@/platform/location/types";
import type { Pin } from "@/store/types";
import {
  type CadenceTier,
  distanceToTargetM,
  isFixKept,
  isLockFailed,
  nextTier,
  watchOptions,
} from "./cadence";

/**
 * All pins lie on longitude 0, so their distance from the origin depends on the latitude alone.
 */
function pin(id: string, latitude: number): Pin {
  const place = { latitude, longitude: 0 };
  return { ...place, id, name: id, category: "pin", photoUri: null, createdAt: 0, unseen: false };
}

// A pin with the target's id wins even if another is nearer. An id that matches no pin uses the
// stored target, and without that, or without an id, the nearest pin counts.
test.each<[string | null, number | null, number | null]>([
  // Id and latitude of the target, then the expected distance in degrees.
  ["b", null, 0.02],
  ["place:1,2", 0.05, 0.05],
  ["place:1,2", null, 0.01],
  [null, null, 0.01],
])("the distance is measured to target %s", (activeNavigationPinId, latitude, expectedDeg) => {
  const distanceM = distanceToTargetM(
    { latitude: 0, longitude: 0 },
    {
      pins: [pin("a", 0.01), pin("b", 0.02)],
      activeNavigationPinId,
      activeNavigationTarget: latitude === null ? null : { latitude, longitude: 0 },
    },
  );
  // The factor is metres per degree, so 0.02 degrees are about 2224 m. Precision 0 allows a
  // difference of less than half a metre.
  expect(distanceM).toBeCloseTo((expectedDeg ?? 0) * 111_194.93, 0);
});

// The search for the nearest pin starts at Infinity, which must not get out as a distance.
test("without pins or a target there is no distance", () => {
  const nothing = { pins: [], activeNavigationPinId: null, activeNavigationTarget: null };
  expect(distanceToTargetM({ latitude: 0, longitude: 0 }, nothing)).toBeNull();
});

// Columns: tier before, metres, navigating, units, tier after. At 115 m, between the metric limits
// of 100 and 130, "near" stays near while "far" and "mid" give mid. The imperial and nautical rows
// lie 1 m beyond their limits: 160 enters below 161, 201 leaves above 200.
test.each<[CadenceTier, number | null, boolean, UnitSystem, CadenceTier]>([
  ["far", 5, false, "metric", "far"],
  ["near", null, true, "metric", "far"],
  ["far", 99, true, "metric", "near"],
  ["far", 115, true, "metric", "mid"],
  ["mid", 115, true, "metric", "mid"],
  ["near", 115, true, "metric", "near"],
  ["near", 131, true, "metric", "mid"],
  ["mid", 160, true, "imperial", "near"],
  ["near", 201, true, "imperial", "mid"],
  ["mid", 185, true, "nautical", "near"],
  ["near", 231, true, "nautical", "mid"],
])(
  "tier %s at %s m (navigating: %s, %s) becomes %s",
  (tier, distanceM, isNavigating, units, next) => {
    expect(nextTier(tier, distanceM, isNavigating, units)).toBe(next);
  },
);

describe("watch options", () => {
  const { high, bestForNavigation } = LocationAccuracy;
  const calm = { powerMode: "normal", isEscalated: false, isFollowed: false } as const;
  // Saver mode slows "mid" and "far" but leaves "near" alone. Escalation raises the accuracy and
  // drops the distance filter, yet keeps the tier's interval; following also drops the filter and
  // sets 1000 ms, whatever the tier.
  test.each([
    [{ ...calm, tier: "near" }, high, 1, 1000],
    [{ ...calm, tier: "near", powerMode: "saver" }, high, 1, 1000],
    [{ ...calm, tier: "mid" }, high, 10, 2000],
    [{ ...calm, tier: "mid", powerMode: "saver" }, high, 15, 4000],
    [{ ...calm, tier: "far" }, high, 0, 15_000],
    [{ ...calm, tier: "far", powerMode: "saver" }, high, 0, 20_000],
    [{ ...calm, tier: "mid", isEscalated: true }, bestForNavigation, 0, 2000],
    [{ ...calm, tier: "far", isFollowed: true }, high, 0, 1000],
    [{ ...calm, tier: "mid", isEscalated: true, isFollowed: true }, bestForNavigation, 0, 1000],
  ] as const)("%o", (cadence, accuracy, distanceIntervalM, timeIntervalMs) => {
    expect(watchOptions(cadence)).toEqual({ accuracy, distanceIntervalM, timeIntervalMs });
  });
});

// After a 5 m fix, up to 7.5 m counts as equally good, so 25 m is dropped, even at exactly 10 s,
// as the time must be exceeded. After a 25 m fix the bound is 37.5 m: 30 is kept, 40 isn't. Fixes
// of up to 20 m, of unknown accuracy or outside "near" are kept regardless.
test.each<[CadenceTier, number | null, number, number, boolean]>([
  ["near", 25, 5, 10_000, false],
  ["near", 25, 5, 31_000, true],
  ["near", 20, 5, 1000, true],
  ["near", null, 5, 1000, true],
  // Under trees no fix is better than that.
  ["near", 30, 25, 1000, true],
  ["near", 40, 25, 1000, false],
  ["mid", 2500, 5, 1000, true],
])("%s: a fix of %s m after one of %s m, %s ms ago, is kept: %s", (tier, ...args) => {
  const [accuracyM, lastM, agoMs, kept] = args;
  expect(isFixKept(tier, accuracyM, { accuracyM: lastM, agoMs })).toBe(kept);
});

// Without a position every timeout is a failed lock, however many came before. With one, only the
// first counts, when nothing has been escalated yet.
test.each([
  [false, 0, true],
  [false, 7, true],
  [true, 0, true],
  [true, 1, false],
])(
  "silence with a position: %s, escalated %s times, is a failed lock: %s",
  (has, times, failed) => {
    expect(isLockFailed(has, times)).toBe(failed);
  },
);
