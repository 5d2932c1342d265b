/*
 * Feeds one GPS speed per second into a speedometer and reads the result, with or without a pace
 * from detected steps.
 */
import { expect, test } from "vitest";
import { createSpeedometer } from "./speed";

/** Reads the speed after one GPS speed per second. */
function afterSpeeds(...speedsMps: number[]) {
  const speedometer = createSpeedometer();
  speedsMps.forEach((speedMps, second) => speedometer.smoothGpsSpeed(speedMps, second * 1000));
  const nowMs = (speedsMps.length - 1) * 1000;
  return (paceMps: number | null = null, laterMs = 0) =>
    Number(speedometer.read(paceMps, nowMs + laterMs).toFixed(2));
}

test("a jump of the GPS speed is smoothed", () => {
  // The jump is capped at 10 m/s in a second, so the target is 11; 1 + 0.33 × 10 gives 4.3.
  expect(afterSpeeds(1, 1, 1, 30)()).toBe(4.3);
});

test("at walking pace a speed counts only with detected steps", () => {
  const read = afterSpeeds(1.6, 1.6, 1.6);
  // A pace of 1.3 accepts GPS speeds from 0.87 to 1.95, so 1.6 counts; a pace of 1 accepts at most
  // 1.5 and wins itself.
  expect([read(), read(1.3), read(1)]).toEqual([0, 1.6, 1]);
  expect(afterSpeeds(2.5, 2.5, 2.5)(1.3)).toBe(1.3);
  expect(afterSpeeds(2.5, 2.5, 2.5)()).toBe(2.5);
  expect(afterSpeeds(2.5, 2.5, 2.5)(null, 3001)).toBe(0);
  expect(afterSpeeds(0, 0, 0, 0)(1.3)).toBe(1.3);
});

test("while driving, and for five seconds after slowing down, detected steps are ignored", () => {
  const drive = [6, 6, 6, 6];
  expect(afterSpeeds(...drive.slice(1))(1.3)).toBe(1.3);
  expect(afterSpeeds(...drive)(1.3)).toBe(6);
  // The fifth 4 comes 4 s after the first, so driving still holds; the sixth completes the 5 s.
  expect(afterSpeeds(...drive, 4, 4, 4, 4, 4)(1.3)).toBeCloseTo(4, 0);
  expect(afterSpeeds(...drive, 4, 4, 4, 4, 4, 4)(1.3)).toBe(1.3);
});

test("a stop ends in a speed of 0", () => {
  expect(afterSpeeds(3, 3, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0)()).toBe(0);
});
