import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { device, fixAt } from "@/platform/location/fake";
import { type NearbyFix, watchNearbyFix } from "./watchNearbyFix";

let found: NearbyFix | null | undefined;

beforeEach(() => {
  vi.useFakeTimers();
  found = undefined;
});
afterEach(() => {
  expect(device.watches).toEqual([]);
  vi.useRealTimers();
});

async function hear(accuracy: number, longitude = 8) {
  device.deliver(fixAt(47, longitude, accuracy));
  await vi.advanceTimersByTimeAsync(500);
}

const begin = () => watchNearbyFix((fix) => (found = fix));

test("Fixes are taken together until they are good enough, also across the date line", async () => {
  begin();
  for (const accuracy of [0, -5, NaN, 60]) await hear(accuracy, 8);
  for (const longitude of [179.9999, -179.9999, 179.9999]) await hear(20, longitude);
  expect(found).toBeUndefined();
  await hear(20, -179.9999);
  expect(found!.errorM).toBeCloseTo(10);
  expect(Math.abs(found!.position.longitude)).toBeCloseTo(180, 5);
});

test("After eight seconds less will do, after sixteen it is over", async () => {
  begin();
  await hear(30);
  await vi.advanceTimersByTimeAsync(8000);
  expect(found).toBeUndefined();
  await hear(60);
  await vi.advanceTimersByTimeAsync(7000);
  expect(found!.errorM).toBeCloseTo(26.8, 1);

  found = undefined;
  begin();
  await vi.advanceTimersByTimeAsync(16_000);
  expect(found).toBeNull();
});

test("Nothing is told once it was called off", async () => {
  const stop = begin();
  await hear(30);
  stop();
  await vi.advanceTimersByTimeAsync(20_000);
  expect(found).toBeUndefined();
});
