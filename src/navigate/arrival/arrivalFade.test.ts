/*
 * Checks the timing of the arrival fades and the scaling of the arrival content in low windows,
 * with results rounded to two decimals.
 */
import { expect, test } from "vitest";
import { arrivalScale, arrivalContentLook, guidanceOpacity } from "./arrivalFade";

test("the guidance fades out before the arrival content fades in", () => {
  const steps = [0, 0.15, 0.3, 0.5, 0.7, 1];
  expect(steps.map((step) => Number(guidanceOpacity(step).toFixed(2)))).toEqual([
    1, 0.5, 0, 0, 0, 0,
  ]);
  expect(steps.map((step) => Number(arrivalContentLook(step).opacity.toFixed(2)))).toEqual([
    0, 0, 0, 0.5, 1, 1,
  ]);
  expect(arrivalContentLook(0.3).scale).toBeCloseTo(0.8);
  expect(arrivalContentLook(0.8).scale).toBeCloseTo(1);
});

// Half of 700 px less the 100 px spacer leaves 250 of the needed 304 px, so 0.82. At 600 px the
// share would be 0.66, and the floor of 0.7 applies.
test("the arrival content shrinks in a low window", () => {
  expect([600, 700, 808, 1000].map((height) => Number(arrivalScale(height).toFixed(2)))).toEqual([
    0.7, 0.82, 1, 1,
  ]);
});
