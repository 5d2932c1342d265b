/*
 * Simulates steps as short peaks of acceleration and checks the pace that the pedometer derives
 * from their times.
 */
import { expect, test } from "vitest";
import { createPedometer } from "./steps";

/** The pace after steps at these times. */
function paceAfter(stepsMs: number[], laterMs = 0): number | null {
  const pedometer = createPedometer();
  for (const ms of stepsMs) {
    pedometer.take({ x: 0, y: 0, z: 1.4 }, ms);
    // The return to 1 g ends the peak; without it the next one would not count as a new step.
    for (let rest = 50; rest <= 150; rest += 50) pedometer.take({ x: 0, y: 0, z: 1 }, ms + rest);
  }
  return pedometer.paceMps(stepsMs.at(-1)! + laterMs);
}

// Intervals of 300 and 900 ms vary by exactly 0.5 of their mean, the largest share allowed; 300
// and 1000 ms give 0.54. The jolt at 200 ms comes too soon to count.
test.each([
  ["three regular steps", [0, 400, 800], 1.8],
  ["two steps", [0, 400], null],
  ["steps that are just regular enough", [0, 300, 1200], 1.2],
  ["shaking", [0, 300, 1300], null],
  ["a jolt within a step", [0, 200, 400, 800], 1.8],
  ["a run", [0, 250, 500, 750], 2.88],
])("%s", (_, stepsMs, pace) => {
  const found = paceAfter(stepsMs);
  expect(found && Number(found.toFixed(2))).toBe(pace);
});

test("who has stopped walks no more after three seconds", () => {
  expect(paceAfter([0, 400, 800], 3000)).not.toBeNull();
  expect(paceAfter([0, 400, 800], 3001)).toBeNull();
  // The gap of 4.2 s ends the walk, and a single new step can't start another.
  expect(paceAfter([0, 400, 800, 5000])).toBeNull();
});
