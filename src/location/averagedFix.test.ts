/*
 * Tests the weighted mean of location fixes, first with exact numbers and then with simulated
 * noise. The exact cases call `addFix` directly, which only sums; the noisy ones go through
 * `averageFix`, which can also start a new mean. Results are judged by their distance from a known
 * true place.
 */
import { describe, expect, test } from "vitest";
import { destinationPoint, distanceBetween } from "@/geo/geodesy";
import type { LocationFix } from "@/platform/location/types";
import {
  addFix,
  averageFix,
  combinedErrorM,
  EMPTY_MEAN,
  meanPosition,
  PIN_FIX_ACCURACY_GATE_M,
  PIN_FIX_RELAXED_ACCURACY_GATE_M,
} from "./averagedFix";

const place = { latitude: 47, longitude: 8 };
const average = (accuracies: (number | null)[], gate = PIN_FIX_ACCURACY_GATE_M) =>
  accuracies.reduce((mean, accuracy) => addFix(mean, place, accuracy, gate), EMPTY_MEAN);

test.each([
  [[10, 10], 7.07],
  [[12, 12], 8.49],
  [[16, 16, 16, 16], 8],
  [[20, 5], 4.85],
  [[50], 50],
  [[0, -3, null, 10], 10],
])("fixes of %j m have a combined error of %f m", (accuracies, error) => {
  expect(combinedErrorM(average(accuracies))).toBeCloseTo(error, 2);
});

test("a coarse fix counts only once the gate is wider", () => {
  expect(combinedErrorM(average([60]))).toBeNull();
  expect(combinedErrorM(average([60], PIN_FIX_RELAXED_ACCURACY_GATE_M))).toBeCloseTo(60);
});

describe("the mean position", () => {
  test("is closer to the more accurate fix, also across 180°", () => {
    // The second longitude counts as 0.0002° east of the first, so the mean is 180°, where a plain
    // mean would give 0°. Either sign is right there, hence Math.abs.
    const first = addFix(EMPTY_MEAN, { latitude: 10, longitude: 179.9999 }, 10, 50);
    const mean = meanPosition(addFix(first, { latitude: 10, longitude: -179.9999 }, 10, 50))!;
    expect(Math.abs(mean.longitude)).toBeCloseTo(180, 6);
    // The weights are 1/400 and 1/25, or 1 to 16, which puts the mean at 17 · 16/17 = 16.
    const even = addFix(
      addFix(EMPTY_MEAN, { latitude: 0, longitude: 0 }, 20, 50),
      { latitude: 17, longitude: 0 },
      5,
      50,
    );
    expect(meanPosition(even)!.latitude).toBeCloseTo(16, 9);
  });

  test("stays within the error of the best fix plus both accuracies", () => {
    const truth = { latitude: 46.5, longitude: 7.9 };
    const fixes = Array.from({ length: 40 }, (_, at) => {
      // Gives scattered accuracies from 5 to 49 m, all within the gate of 50, so no fix is
      // ignored.
      const accuracy = 5 + ((at * 37) % 45);
      // One degree of latitude is about 111,195 m; the factor 0.9 keeps each error below the
      // accuracy of its fix.
      const errorDeg = ((accuracy * Math.sin(at * 2.4)) / 111_195) * 0.9;
      return { latitude: truth.latitude + errorDeg, longitude: truth.longitude, accuracy };
    });
    let mean = EMPTY_MEAN;
    for (const fix of fixes) {
      mean = addFix(mean, fix, fix.accuracy, 50);
      const offM = distanceBetween(meanPosition(mean)!, truth);
      const best = fixes
        .slice(0, fixes.indexOf(fix) + 1)
        .reduce((a, b) => (a.accuracy <= b.accuracy ? a : b));
      expect(offM).toBeLessThanOrEqual(
        distanceBetween(best, truth) + best.accuracy + combinedErrorM(mean)!,
      );
    }
  });
});

describe("noisy fixes", () => {
  /** Mulberry32: the same noise in every run of the test. */
  let seed = 1;
  // Returns 0 up to, but not including, 1. The tests of this group share `seed`, so the noise in
  // one depends on the draws made before it.
  function random() {
    seed = (seed + 0x6d2b79f5) | 0;
    let bits = Math.imul(seed ^ (seed >>> 15), 1 | seed);
    bits = (bits + Math.imul(bits ^ (bits >>> 7), 61 | bits)) ^ bits;
    return ((bits ^ (bits >>> 14)) >>> 0) / 2 ** 32;
  }

  /** A normally distributed error; 68 % of the fixes lie within the accuracy. */
  function fixNear(eastM: number, accuracy = 5): LocationFix {
    // Because random() can be 0 but not 1, the logarithm stays finite. The divisor 1.51 is about
    // √(-2 · ln 0.32), which leaves 32 % of the errors outside the accuracy.
    const errorM = (accuracy / 1.51) * Math.sqrt(-2 * Math.log(1 - random()));
    const truth = destinationPoint(place.latitude, place.longitude, 90, eastM);
    const at = destinationPoint(truth.latitude, truth.longitude, random() * 360, errorM);
    return { coords: { ...at, accuracy, speed: null }, timestamp: 0 };
  }
  const averaged = (fixes: LocationFix[], from = EMPTY_MEAN) =>
    fixes.reduce((mean, fix) => averageFix(mean, fix, PIN_FIX_ACCURACY_GATE_M), from);
  const offM = (mean: typeof EMPTY_MEAN, eastM = 0) =>
    distanceBetween(
      meanPosition(mean)!,
      destinationPoint(place.latitude, place.longitude, 90, eastM),
    );

  test("at rest give a position as accurate as their plain mean", () => {
    let savedM = 0;
    let plainM = 0;
    // Both ways add up the same sums unless three outliers in a row restart the mean. The speed is
    // null here, so only the distance can make a fix an outlier.
    for (let run = 0; run < 1000; run++) {
      const fixes = Array.from({ length: 20 }, () => fixNear(0));
      savedM += offM(averaged(fixes));
      plainM += offM(
        fixes.reduce((mean, { coords }) => addFix(mean, coords, coords.accuracy, 50), EMPTY_MEAN),
      );
    }
    expect(savedM).toBeLessThanOrEqual(plainM);
  });

  test("start a new mean when the user moves, but not after one or two outliers", () => {
    const atRest = averaged(Array.from({ length: 14 }, () => fixNear(0)));
    // Its weight is 1/625 against 14/25 for the fixes at rest, so it pulls the mean by only about
    // 0.1 m.
    const stray = fixNear(35, 25);
    expect(Math.abs(offM(averaged([stray], atRest)) - offM(atRest))).toBeLessThan(0.5);
    // Two outliers are still averaged in: 2 · 60/16 = 7.5 m. A third would start a new mean.
    expect(offM(averaged([fixNear(60), fixNear(60)], atRest))).toBeLessThan(10);
    // The walk ends 54.6 m away. Without a restart the mean would be near 20 m, far more than 15 m
    // behind.
    const walk = Array.from({ length: 40 }, (_, second) => fixNear(second * 1.4));
    expect(offM(averaged(walk, atRest), 39 * 1.4)).toBeLessThan(15);
  });
});
