/*
 * Checks how a trail becomes an altitude profile: where it is sampled, how gaps in the looked-up
 * altitudes are filled, when a stored profile still fits, and which trail is profiled next.
 * Altitudes are passed in as arrays, so no lookup runs. The trails are straight lines of a given
 * length, which makes the expected distances easy to work out.
 */
import { describe, expect, test } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import {
  finalizeTrailElevation,
  isTrailElevationCurrent,
  nextPendingTrailElevation,
  sampleTrail,
} from "./trailElevation";

const trailOf = (lengthM: number) => [
  { latitude: 47, longitude: 8 },
  destinationPoint(47, 8, 20, lengthM),
];

// Inner samples stop half a spacing before the end, so that the last piece isn't tiny. At 100 m
// the limit is 85 m: 30 and 60 pass, 90 doesn't, and the end itself follows.
test.each([
  [0, [0, 0]],
  [10, [0, 10]],
  [100, [0, 30, 60, 100]],
])("a trail of %i m is sampled at %j", (lengthM, distances) => {
  const { samples, distancesM, spacingM } = sampleTrail(trailOf(lengthM));
  expect(distancesM.map((metres) => Math.round(metres))).toEqual(distances);
  expect(samples).toHaveLength(distances.length);
  expect(spacingM).toBe(30);
});

test("long trails have at most 200 samples", () => {
  const { distancesM, spacingM } = sampleTrail(trailOf(20_000));
  expect(distancesM).toHaveLength(200);
  // 200 samples have 199 pieces between them: 20,000 / 199 = 100.5 m. The last but one lies at 198
  // of these.
  expect(spacingM).toBeCloseTo(100.5, 2);
  expect(distancesM.at(-2)).toBeCloseTo(19_899.5, 1);
  expect(sampleTrail([]).samples).toEqual([]);
});

describe("a profile from looked-up altitudes", () => {
  const finalize = (altitudes: (number | null)[]) => {
    const distancesM = altitudes.map((_, i) => i * 30);
    const plan = { samples: [], distancesM, spacingM: 30, lengthM: 270 };
    return finalizeTrailElevation(altitudes, plan, "srtm", 5);
  };

  test("has its gaps filled", () => {
    // Two of ten are missing, which is just allowed. The NaN at 120 m lies halfway between 14 and
    // 18.
    expect(finalize([null, 10, 12, 14, NaN, 18, 20, 22, 24, 26])).toEqual({
      spacingM: 30,
      lengthM: 270,
      provider: "srtm",
      fetchedAt: 5,
      altitudesM: [10, 10, 12, 14, 16, 18, 20, 22, 24, 26],
    });
    expect(finalize([1, 1, 1, 4, 5, 6, 7, 8, null, null]).altitudesM.slice(-3)).toEqual([8, 8, 8]);
  });

  test("is unavailable when more than a fifth is missing", () => {
    // 40 of 200 is exactly the permitted fifth. The extra null below makes it 41.
    const altitudes = Array.from({ length: 200 }, (_, i) => (i < 40 ? null : 500));
    expect(finalize(altitudes).altitudesM).toHaveLength(200);
    expect(finalize([null, ...altitudes.slice(0, 199)])).toMatchObject({
      altitudesM: [],
      unavailable: true,
    });
    expect(finalize([]).unavailable).toBe(true);
  });
});

test("a stored profile fits while the trail keeps its length", () => {
  const points = trailOf(500);
  // The trail is 500 m long and the tolerance 1 m, so 500.9 fits and 501.5 doesn't.
  const profile = { spacingM: 30, lengthM: 500.9, provider: "srtm", fetchedAt: 5 };
  const full = { ...profile, altitudesM: [1, 2] };
  expect(isTrailElevationCurrent(full, points)).toBe(true);
  expect(isTrailElevationCurrent({ ...full, lengthM: 501.5 }, points)).toBe(false);
  expect(isTrailElevationCurrent({ ...full, altitudesM: [1] }, points)).toBe(false);
  const unavailable = { ...profile, altitudesM: [], unavailable: true as const };
  expect(isTrailElevationCurrent(unavailable, points)).toBe(true);
  expect(isTrailElevationCurrent(undefined, points)).toBe(false);
});

test("the next trail to profile skips the recorded one, failed ones and finished ones", () => {
  const pending = () => ({ points: trailOf(500), elevationPending: true as const });
  // Attempts are remembered by the identity of the points array, so the set must hold this very
  // array, not an equal one.
  const tried = pending();
  const elevation = { spacingM: 30, lengthM: 500, provider: "", fetchedAt: 0, altitudesM: [1, 2] };
  const trails = {
    unasked: { points: trailOf(500) },
    done: { ...pending(), elevation },
    recorded: pending(),
    tried,
    next: pending(),
    later: pending(),
  };
  expect(nextPendingTrailElevation(trails, "recorded", new Set([tried.points]))).toBe("next");
  expect(nextPendingTrailElevation({ tried }, null, new Set([tried.points]))).toBeNull();
});
