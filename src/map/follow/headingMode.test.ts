/*
 * Checks the heading mode as a chain of pure transitions: after a fix, after a route bearing and
 * after a wait. Each takes the current mode, so the same fix can lead to different results.
 */
import { expect, test } from "vitest";
import {
  type HeadingMode,
  modeAfterFix,
  modeAfterRoute,
  modeAfterWait,
  whyAfterFix,
} from "./headingMode";

// Entering the course takes 2.2352 m/s, but staying in it only 0.5, so the mode doesn't flicker
// around one speed. Both limits are inclusive, as is the accuracy of 35.
test.each<[HeadingMode, number, number | null, number, HeadingMode]>([
  ["compass", 1.8, 90, 5, "compass"],
  ["compass", 2.2352, 90, 35, "course"],
  ["compass", 9, 90, 36, "compass"],
  ["course", 0.5, 90, 5, "course"],
  ["course", 0.4, 90, 5, "hold"],
  ["course", 9, null, 5, "hold"],
  ["hold", 3, 90, 5, "course"],
  ["route", 9, 90, 5, "route"],
])("%s, at %f m/s on course %s ± %i: %s", (mode, speed, course, courseAccuracy, next) => {
  expect(modeAfterFix(mode, { speed, course, courseAccuracy })).toBe(next);
});

// 1.4 m/s is below the usual entry speed; passing false for the compass lowers it to 0.5.
test("without a compass the course is used at walking speed", () => {
  const fix = { speed: 1.4, course: 90, courseAccuracy: 20 };
  expect(modeAfterFix("compass", fix, false)).toBe("course");
});

// Both limits are exclusive: 3000 ms and 45 degrees change nothing yet. In a vehicle a turn of the
// phone doesn't end the hold.
test.each<[HeadingMode, number, number, boolean, HeadingMode]>([
  ["course", 3000, 0, false, "course"],
  ["course", 3001, 0, true, "hold"],
  ["hold", 9000, 45, false, "hold"],
  ["hold", 9000, -46, false, "compass"],
  ["hold", 9000, -46, true, "hold"],
])(
  "%s, %i ms after a fix, turned by %i°, in a vehicle: %s",
  (mode, sinceFixMs, turnedDeg, inVehicle, next) => {
    expect(modeAfterWait(mode, { sinceFixMs, turnedDeg, inVehicle })).toBe(next);
  },
);

// Losing the bearing leads to a hold only from "route"; other modes stay.
test("a route bearing takes priority, and the last direction is held after it", () => {
  expect(modeAfterRoute("compass", 10)).toBe("route");
  expect(modeAfterRoute("route", null)).toBe("hold");
  expect(modeAfterRoute("compass", null)).toBe("compass");
});

test.each<[number, number | null, number, string]>([
  [2.2352, 90, 35, "2.2m/s"],
  [0.4, 90, 5, "slow 0.4m/s"],
  [9, null, 5, "no course"],
  [9, 90, 36.4, "crsAcc 36"],
])("logged reason at %f m/s on course %s ± %f: %s", (speed, course, courseAccuracy, why) => {
  const fix = { speed, course, courseAccuracy };
  // The reason depends on the resulting mode, so both functions get the same fix. A missing course
  // is named before poor accuracy, and that before low speed.
  expect(whyAfterFix(modeAfterFix("course", fix), fix)).toBe(why);
});
