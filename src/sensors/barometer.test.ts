/*
 * Checks the shared pressure stream against a fake sensor and a fake clock, then the conversions
 * between pressure and height. Each stream test loads its own copy of the module, subscribes or
 * reads, lets the pending start finish, and only then delivers samples.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import {
  computeReferencePressure,
  pressureDeltaToMeters,
  pressureToAltitudeMsl,
} from "./atmosphere";

async function begin(isAvailable = true) {
  // The barometer module keeps its stream, subscriber count and availability in module variables.
  // Both imports follow the reset so that they load from the same new registry.
  vi.resetModules();
  const { barometerSensor: sensor } = await import("@/platform/barometer/fake");
  sensor.available = isAvailable;
  const barometer = await import("./barometer");
  const settle = () => vi.advanceTimersByTimeAsync(0);
  return { sensor, barometer, settle };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test("one stream serves all subscribers and ends with the last one", async () => {
  const { sensor, barometer, settle } = await begin();
  const release = barometer.subscribeBarometer();
  const releaseOther = barometer.subscribeBarometer();
  await settle();
  release();
  // A second call of the same release must not count, or it would end the stream for the other
  // subscriber.
  release();
  expect(sensor.isRunning).toBe(true);
  releaseOther();
  expect(sensor.isRunning).toBe(false);

  // Released while the availability check is still pending, so the start finds no subscribers and
  // never listens.
  barometer.subscribeBarometer()();
  await settle();
  expect(sensor.isRunning, "left before the start").toBe(false);
});

test("readings are smoothed, the smoothing restarts after a gap, and invalid readings are ignored", async () => {
  const { sensor, barometer, settle } = await begin();
  barometer.subscribeBarometer();
  await settle();
  const start = Date.now();
  sensor.deliver({ pressure: 1000 });
  vi.advanceTimersByTime(1000);
  sensor.deliver({ pressure: 1010 });
  // 0.85 × 1000 + 0.15 × 1010 = 1001.5.
  expect(barometer.getPressureStreamState()).toEqual({
    hPa: expect.closeTo(1001.5, 9),
    sampleAt: start + 1000,
    since: start,
  });
  // The invalid readings arrive within the gap limit. If they counted as samples, 980 would come
  // only 2 s later and be smoothed; instead the gap is 6 s and the stream starts anew.
  vi.advanceTimersByTime(4000);
  for (const pressure of [0, -1, Number.NaN, Infinity]) sensor.deliver({ pressure });
  vi.advanceTimersByTime(2000);
  sensor.deliver({ pressure: 980 });
  expect(barometer.getPressureStreamState()).toMatchObject({ hPa: 980, since: start + 7000 });
});

test("a single read returns the value of a fresh stream, else a new reading", async () => {
  const { sensor, barometer, settle } = await begin();
  const first = barometer.readPressureOnce();
  await settle();
  expect(sensor.intervalMs).toBe(200);
  sensor.deliver({ pressure: 1000 });
  expect(await first).toBe(1000);
  expect(sensor.isRunning).toBe(false);

  // A sample exactly 5000 ms old still counts as fresh; one more millisecond forces a new reading.
  vi.advanceTimersByTime(5000);
  expect(await barometer.readPressureOnce()).toBe(1000);
  vi.advanceTimersByTime(1);
  const later = barometer.readPressureOnce();
  await settle();
  sensor.deliver({ pressure: 950 });
  expect(await later).toBe(950);
});

test("a single read returns null without a barometer or without readings", async () => {
  expect(await (await begin(false)).barometer.readPressureOnce()).toBeNull();

  const { sensor, barometer } = await begin();
  const reading = barometer.readPressureOnce();
  await vi.advanceTimersByTimeAsync(2500);
  expect(await reading).toBeNull();
  expect(sensor.isRunning).toBe(false);
});

test("pressures convert to heights", () => {
  const reference = computeReferencePressure(980, 250);
  expect(pressureToAltitudeMsl(980, reference)).toBeCloseTo(250, 6);
  expect(pressureToAltitudeMsl(980, 980)).toBe(0);
  // The lower current pressure means a place above the reference, which gives a negative result: 1
  // × -44330 / (5.255 × 1013.25) ≈ -8.33.
  expect(pressureDeltaToMeters(1000, 1001)).toBeCloseTo(-8.33, 2);
});
