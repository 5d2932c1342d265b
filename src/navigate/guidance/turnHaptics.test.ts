/*
 * Checks when the turning dial and the arrow trigger haptics, using a fake that records the
 * effects in the shared array `played`. Times are passed in, so no test has to wait.
 */
import { beforeEach, expect, test } from "vitest";
import { played } from "@/platform/haptics/fake";
import { useAppStore } from "@/store/appStore";
import type { HapticProfile } from "@/store/types";
import { createTurnHaptics } from "./turnHaptics";

beforeEach(() => {
  played.length = 0;
  useAppStore.setState({ showCompass: true, highDetailDial: false });
});

/**
 * The first call only starts the arming time of 1000 ms; the headings then begin exactly when
 * haptics are allowed.
 */
function feel(profile: HapticProfile, headingsDeg: number[], stepMs = 16): string[] {
  useAppStore.setState({ hapticProfile: profile });
  const haptics = createTurnHaptics();
  haptics.turn(headingsDeg[0]!, 0);
  headingsDeg.forEach((deg, i) => haptics.turn(deg, 1000 + i * stepMs));
  // A copy, because the tests empty `played` in place.
  return [...played];
}

test("the profile decides which marks are felt; jitter around a mark doesn't repeat it", () => {
  expect(feel("standard", [28.5, 31, 29.8, 29.5, 31.2])).toEqual(["effectClick", "effectClick"]);
  played.length = 0;
  expect(feel("standard", [8.7, 12.3])).toEqual([]);
  expect(feel("off", [359, 1])).toEqual([]);
  expect(feel("textured", [9, 11, 21, 31], 30)).toEqual(["softTick", "effectClick"]);
});

// Armed at 0 ms, haptics start at 1000 ms, so 999 ms is still too early for both functions.
test("there are no haptics in the first second", () => {
  const haptics = createTurnHaptics();
  useAppStore.setState({ hapticProfile: "standard" });
  haptics.turn(80, 0);
  haptics.turn(100, 999);
  haptics.aim(0, 999);
  expect(played).toEqual([]);
});

// The sweep at 1100 ms needs less than 4° and re-arms beyond 9°. The return at 1500 ms comes after
// only 400 ms and stays silent without restarting the pause, so 1800 ms, exactly 700 ms after the
// sweep, is felt.
test("pointing at the target is felt once, and again after turning away, but not within 700 ms", () => {
  useAppStore.setState({ hapticProfile: "standard" });
  const haptics = createTurnHaptics();
  haptics.turn(5, 0);
  const felt = [
    [20, 1000],
    [-3.9, 1100],
    [8, 1200],
    [363, 1300],
    [9.1, 1400],
    [1, 1500],
    [350, 1600],
    [0, 1800],
  ].map(([relativeDeg, nowMs]) => {
    haptics.aim(relativeDeg!, nowMs!);
    return played.length;
  });
  expect(felt).toEqual([0, 1, 1, 1, 1, 1, 1, 2]);
});
