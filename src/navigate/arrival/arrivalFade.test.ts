import { expect, test } from "vitest";
import { arrivalScale, placeLook, wayShare } from "./arrivalFade";

test("the way has gone before the place comes up", () => {
  const steps = [0, 0.15, 0.3, 0.5, 0.7, 1];
  expect(steps.map((step) => Number(wayShare(step).toFixed(2)))).toEqual([1, 0.5, 0, 0, 0, 0]);
  expect(steps.map((step) => Number(placeLook(step).opacity.toFixed(2)))).toEqual([
    0, 0, 0, 0.5, 1, 1,
  ]);
  expect(placeLook(0.3).scale).toBeCloseTo(0.8);
  expect(placeLook(0.8).scale).toBeCloseTo(1);
});

test("on a low window the place is smaller", () => {
  expect([600, 700, 808, 1000].map((height) => Number(arrivalScale(height).toFixed(2)))).toEqual([
    0.7, 0.82, 1, 1,
  ]);
});
