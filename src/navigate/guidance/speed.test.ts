import { expect, test } from "vitest";
import { createSpeedometer } from "./speed";

/** One speed each second, from second 0 on. */
function afterSpeeds(...speedsMps: number[]) {
  const speedometer = createSpeedometer();
  speedsMps.forEach((speedMps, second) => speedometer.smoothGpsSpeed(speedMps, second * 1000));
  const nowMs = (speedsMps.length - 1) * 1000;
  return (paceMps: number | null = null, laterMs = 0) =>
    Number(speedometer.read(paceMps, nowMs + laterMs).toFixed(2));
}

test("a jump is taken in slowly", () => {
  expect(afterSpeeds(1, 1, 1, 30)()).toBe(4.3);
});

test("at walking pace the steps are needed to tell walking from standing", () => {
  const read = afterSpeeds(1.6, 1.6, 1.6);
  expect([read(), read(1.3), read(1)]).toEqual([0, 1.6, 1]);
  expect(afterSpeeds(2.5, 2.5, 2.5)(1.3)).toBe(1.3);
  expect(afterSpeeds(2.5, 2.5, 2.5)()).toBe(2.5);
  expect(afterSpeeds(2.5, 2.5, 2.5)(null, 3001)).toBe(0);
  expect(afterSpeeds(0, 0, 0, 0)(1.3)).toBe(1.3);
});

test("who drives takes no steps, and still takes none for a while after slowing down", () => {
  const drive = [6, 6, 6, 6];
  expect(afterSpeeds(...drive.slice(1))(1.3)).toBe(1.3);
  expect(afterSpeeds(...drive)(1.3)).toBe(6);
  expect(afterSpeeds(...drive, 4, 4, 4, 4, 4)(1.3)).toBeCloseTo(4, 0);
  expect(afterSpeeds(...drive, 4, 4, 4, 4, 4, 4)(1.3)).toBe(1.3);
});

test("a stop shows as standing still", () => {
  expect(afterSpeeds(3, 3, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0)()).toBe(0);
});
