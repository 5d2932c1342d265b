/*
 * Checks the statistics of the simulated sensor noise over 20 000 samples. The random numbers are
 * seeded, so the results are the same in each run and the tolerances can't fail by chance.
 */
import { expect, test } from "vitest";
import { distanceBetween } from "@/geo/geodesy";
import { createBudgetDevice } from "./budgetDevice";

const SITUATION = {
  target: { latitude: 47, longitude: 8 },
  trail: null,
  user: { latitude: 47, longitude: 8 },
  accuracyM: 5,
  attitude: { headingDeg: 0, accuracy: 3, isSeenFromBelow: false },
  hasCompass: true,
  nowMs: 0,
  handoffDeg: 45,
  approach: null,
};

/** Random numbers that are the same in every run. */
function seeded() {
  // The products stay far below 2^53, so they are exact, and the seed never becomes 0, which would
  // end the sequence.
  let seed = 1;
  return () => (seed = (seed * 16_807) % 2_147_483_647) / 2_147_483_647;
}

/**
 * Measured around 0 rather than around the mean, so a constant offset would count as noise too.
 */
const spread = (values: number[]) =>
  Math.sqrt(values.reduce((sum, value) => sum + value ** 2, 0) / values.length);

test("the noise has its standard deviations, changes slowly and lowers the reported accuracy", () => {
  const device = createBudgetDevice(seeded());
  const offM: number[] = [];
  const stepsM: number[] = [];
  const offDeg: number[] = [];
  let before = SITUATION.user;
  for (let i = 0; i < 20_000; i++) {
    device.nextPosition();
    offDeg.push(device.nextHeading());
    const { user } = device.addNoise(SITUATION);
    offM.push(distanceBetween(user, SITUATION.user));
    stepsM.push(distanceBetween(user, before));
    before = user;
  }
  // The root of 2, since the deviations apply to east and north separately.
  expect(spread(offM) / Math.SQRT2).toBeCloseTo(35, -1);
  // With a share of 0.97 kept, a step deviates by 35 × √(2 × 0.03) ≈ 8.6 m.
  expect(spread(stepsM) / Math.SQRT2).toBeCloseTo(8.6, 0);
  // The heading noise changes so slowly that the samples hold few independent values, hence the
  // wide range around 12.
  expect(spread(offDeg)).toBeGreaterThan(10);
  expect(spread(offDeg)).toBeLessThan(14);
  expect(device.addNoise(SITUATION)).toMatchObject({ accuracyM: 35, attitude: { accuracy: 1 } });
  expect(device.addNoise({ ...SITUATION, accuracyM: 80 }).accuracyM).toBe(80);
});
