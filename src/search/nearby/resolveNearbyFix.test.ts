/*
 * Runs the averaging of fixes against a fake location device and fake timers, so that both 8 s
 * stages pass at once. Each test starts a run, delivers fixes and looks at what reached `found`.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { device, fixAt } from "@/platform/location/fake";
import { type NearbyFix, resolveNearbyFix } from "./resolveNearbyFix";

/**
 * Undefined means that no result was reported, null that the run ended without a position.
 */
let found: NearbyFix | null | undefined;

beforeEach(() => {
  vi.useFakeTimers();
  found = undefined;
});
afterEach(() => {
  // Each run must have ended its watch, whether by a result, by time or by cancelling.
  expect(device.watches).toEqual([]);
  vi.useRealTimers();
});

async function deliver(accuracy: number, longitude = 8) {
  device.deliver(fixAt(47, longitude, accuracy));
  // Each delivery also moves the clock by 500 ms, which counts towards the stages.
  await vi.advanceTimersByTimeAsync(500);
}

const start = () => resolveNearbyFix((fix) => (found = fix));

test("fixes are averaged until the combined error is 10 m, also across the date line", async () => {
  start();
  // None of these may enter the mean: three have no usable radius, and 60 m exceeds the 50 m of
  // the first stage.
  for (const accuracy of [0, -5, NaN, 60]) await deliver(accuracy, 8);
  for (const longitude of [179.9999, -179.9999, 179.9999]) await deliver(20, longitude);
  expect(found).toBeUndefined();
  await deliver(20, -179.9999);
  // Four fixes of 20 m combine to 20 / √4 = 10 m; after three it was still about 11.5 m.
  expect(found!.errorM).toBeCloseTo(10);
  expect(Math.abs(found!.position.longitude)).toBeCloseTo(180, 5);
});

test("after 8 s a larger error is accepted, after 16 s it ends without a position", async () => {
  start();
  await deliver(30);
  await vi.advanceTimersByTimeAsync(8000);
  expect(found).toBeUndefined();
  await deliver(60);
  await vi.advanceTimersByTimeAsync(7000);
  // At 8 s, 30 m exceeded the 25 m limit of the first stage. The second stage accepts the 60 m
  // fix, and at 16 s the combined error is 1 / √(1/30² + 1/60²) ≈ 26.8 m, within its limit of 150
  // m.
  expect(found!.errorM).toBeCloseTo(26.8, 1);

  found = undefined;
  start();
  await vi.advanceTimersByTimeAsync(16_000);
  expect(found).toBeNull();
});

test("no result is reported after it was cancelled", async () => {
  const stop = start();
  await deliver(30);
  stop();
  // Goes past the end of both stages, where the 30 m fix would have sufficed.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(found).toBeUndefined();
});
