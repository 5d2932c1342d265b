/*
 * Checks the walking pace derived from simulated acceleration peaks, and when it is forgotten.
 */
import { expect, test } from "vitest";
import { createWalkingDetection } from "./walkingDetection";

/** The pace after steps at these times. */
function paceAfter(stepTimesMs: number[], laterMs = 0): number | null {
  // One peak of 1.4 stands for a step, followed by rest samples up to 150 ms later. Steps must be
  // farther apart than that to keep the samples in order.
  const detection = createWalkingDetection();
  for (const ms of stepTimesMs) {
    detection.handleSample({ x: 0, y: 0, z: 1.4 }, ms);
    for (let rest = 50; rest <= 150; rest += 50) {
      detection.handleSample({ x: 0, y: 0, z: 1 }, ms + rest);
    }
  }
  return detection.read(stepTimesMs.at(-1)! + laterMs).paceMps;
}

test.each([
  ["three regular steps", [0, 400, 800], 1.8],
  ["two steps", [0, 400], null],
  ["steps that are just regular enough", [0, 300, 1200], 1.2],
  ["irregular shaking", [0, 300, 1300], null],
  ["a second peak within a step", [0, 200, 400, 800], 1.8],
  ["a run", [0, 250, 500, 750], 2.88],
])("pace after %s", (_, stepTimesMs, pace) => {
  const found = paceAfter(stepTimesMs);
  // `found &&` passes null through, where `toFixed` would fail.
  expect(found && Number(found.toFixed(2))).toBe(pace);
});

test("walking ends three seconds after the last step", () => {
  expect(paceAfter([0, 400, 800], 3000)).not.toBeNull();
  expect(paceAfter([0, 400, 800], 3001)).toBeNull();
  // One step after a long pause doesn't bring the pace back.
  expect(paceAfter([0, 400, 800, 5000])).toBeNull();
});
