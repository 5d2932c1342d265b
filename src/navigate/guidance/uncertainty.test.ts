/*
 * Checks how position and heading errors become an arc, a precise bearing or a dot, and how fast
 * the sonar pulses. `nextUncertainty` compares each input with the state before it, so the
 * hysteresis tests feed every result into the next call.
 */
import { expect, test } from "vitest";
import {
  INITIAL_UNCERTAINTY,
  combinedSigma,
  headingErrorDeg,
  nextUncertainty,
  sonarPulse,
} from "./uncertainty";

const reading = { nowMs: 0, headingErrorDeg: 4, handoffDeg: 45 };

// Errors of 4 m and 3 m combine to 5 m. The arc is rounded to steps of 3°, so 35° shows as 36. A
// bad compass alone gives no dot at 500 m, since that also needs a distance of at most 15 m.
test.each([
  ["far away", 50, 4, { arcHalfAngleDeg: 0, isBearingPrecise: true, isDotMode: false }],
  ["10 m away", 10, 4, { arcHalfAngleDeg: 30, isBearingPrecise: false, isDotMode: false }],
  ["within the error", 5, 4, { arcHalfAngleDeg: 90, isDotMode: true }],
  ["far away with a bad compass", 500, 35, { arcHalfAngleDeg: 36, isDotMode: false }],
  ["far away without a compass", 500, 90, { arcHalfAngleDeg: 90, isDotMode: false }],
])("arc, bearing and dot %s", (_, distanceM, headingError, shown) => {
  const sigmaM = combinedSigma(4, 3);
  expect(
    nextUncertainty(INITIAL_UNCERTAINTY, {
      ...reading,
      sigmaM,
      aimM: distanceM,
      distanceM,
      headingErrorDeg: headingError,
    }),
  ).toMatchObject({ sigmaM: 5, ...shown });
});

// The dot appears at 15 m or less and stays up to 17.25 m, so 16 m gives a different result on the
// way in and on the way out.
test("dot mode and arc have a hysteresis", () => {
  let state = INITIAL_UNCERTAINTY;
  const walk = [20, 15.1, 14.9, 16, 17.2, 17.3, 16, 15.1].map((distanceM) => {
    state = nextUncertainty(state, { ...reading, sigmaM: 12, aimM: distanceM, distanceM });
    return state.isDotMode;
  });
  expect(walk).toEqual([false, false, true, true, true, false, false, false]);

  // Starts afresh, because the error of 12 m would otherwise be held: the clock stands still at 0.
  state = INITIAL_UNCERTAINTY;
  const arcs = [14, 15, 14, 12, 11, 14].map((headingError) => {
    const next = { ...reading, sigmaM: 0, aimM: 99, distanceM: 99, headingErrorDeg: headingError };
    state = nextUncertainty(state, next);
    return state.arcHalfAngleDeg;
  });
  // The arc appears from 15° and stays down to 12°, so 14° shows it only after it was visible; 14
  // / 3 rounds to 5 steps, hence 15.
  expect(arcs).toEqual([0, 15, 15, 12, 0, 0]);
});

// The 30 m set at 0 ms hold until exactly 5000 ms. The 9 m at 5100 ms count at once and restart
// the time, so 8 m must wait.
test("a larger error counts at once, a smaller one after five seconds", () => {
  let state = INITIAL_UNCERTAINTY;
  const held = [
    [0, 30],
    [100, 5],
    [4999, 5],
    [5000, 5],
    [5100, 9],
    [5200, 8],
  ].map(([nowMs, sigmaM]) => {
    const next = { ...reading, nowMs: nowMs!, sigmaM: sigmaM!, aimM: 99, distanceM: 99 };
    state = nextUncertainty(state, next);
    return state.sigmaM;
  });
  expect(held).toEqual([30, 30, 30, 5, 9, 9]);
});

// At 5 m the rate is 10 / 11, which gives 15000 - 12000 × 0.909 = 4091 ms. Beyond 15 m and below 4
// m the rate is clamped.
test("the sonar pulses faster from 15 m down to 4 m", () => {
  expect(sonarPulse(16)).toEqual({ cycleMs: 15_000, duty: 0.4 });
  expect(sonarPulse(5).cycleMs).toBeCloseTo(4091, 0);
  expect(sonarPulse(5).duty).toBeCloseTo(0.945, 3);
  expect(sonarPulse(2)).toEqual({ cycleMs: 3000, duty: 1 });
  expect(sonarPulse(15, 0.5)).toEqual({ cycleMs: 9000, duty: 0.7 });
});

// Values outside 0 to 3 are clamped, and null counts as 3, the best accuracy.
test("each compass accuracy has its heading error; without a compass it is 90°", () => {
  expect([0, 1, 2, 3, null, 7, -1].map((accuracy) => headingErrorDeg(accuracy, true))).toEqual([
    35, 20, 8, 4, 4, 4, 35,
  ]);
  expect(headingErrorDeg(3, false)).toBe(90);
});
