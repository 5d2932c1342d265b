/*
 * Checks the zoom chosen for a speed and the spring that moves towards it.
 */
import { expect, test } from "vitest";
import { followZoomForSpeed, stepFollowZoom } from "./followZoom";

const tuning = { startMph: 10, fullMph: 65, minZoom: 15.5, maxZoom: 18 };

// 16.764 m/s is 37.5 mph, halfway from 10 to 65, so the zoom is halfway too. A start above the
// full speed leaves a jump instead of a ramp.
test.each([
  [null, {}, 18],
  [-1, {}, 18],
  [4.4704, {}, 18],
  [16.764, {}, 16.75],
  [29.0576, {}, 15.5],
  [60, {}, 15.5],
  [4, { startMph: 70 }, 18],
  [32, { startMph: 70 }, 15.5],
  [50, { minZoom: 19 }, 18],
])("at %s m/s with %j the zoom is %f", (speed, changes, zoom) => {
  expect(followZoomForSpeed(speed, { ...tuning, ...changes })).toBeCloseTo(zoom, 9);
});

// 2.5 s is the time constant for zooming out, hence the factor 1/e.
test("the zoom reaches the same value in one step as in many", () => {
  const start = { zoom: 18, velocity: 0 };
  expect(stepFollowZoom(start, 15.5, 0)).toEqual(start);
  const late = stepFollowZoom(start, 15.5, 2.5);
  expect(late.zoom).toBeCloseTo(15.5 + 5 / Math.E, 9);
  expect(late.velocity).toBeCloseTo(-1 / Math.E, 9);
  let state = start;
  for (let i = 0; i < 25; i++) state = stepFollowZoom(state, 15.5, 0.1);
  expect(state.zoom).toBeCloseTo(late.zoom, 9);
});
