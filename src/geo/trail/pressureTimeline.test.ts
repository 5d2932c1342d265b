/*
 * Checks how barometer samples are collected during a recording and later matched to its points.
 * The samples live in one module-wide timeline, which is emptied before each test. Most cases sit
 * exactly on a time limit or one millisecond past it.
 */
import { beforeEach, expect, test } from "vitest";
import {
  appendPressureSample,
  attachTrailPressure,
  drainPressureTimeline,
  pressureAt,
  pressureToRecord,
  resetPressureTimeline,
} from "./pressureTimeline";

beforeEach(resetPressureTimeline);

test("the timeline rounds its samples, is limited to four hours and is returned as a whole", () => {
  // This offers 7201 samples, one more than fit. The newest is refused, so the first, at 0,
  // remains.
  for (let i = 0; i <= 7200; i++) appendPressureSample(i * 2000, 1000.126);
  const samples = drainPressureTimeline();
  expect(samples).toHaveLength(7200);
  expect(samples[0]).toEqual({ t: 0, hPa: 1000.13 });
  // Appending after the drain must not change the array already handed out.
  appendPressureSample(1, 1000);
  expect(samples).toHaveLength(7200);
  expect(drainPressureTimeline()).toHaveLength(1);
});

// Both limits are inclusive: a reading 1500 ms old still counts, and so does a stream that has run
// for 3000 ms.
test.each([
  [{ hPa: 1000, sampleAt: 8500, since: 7000 }, 1000],
  [{ hPa: 1000, sampleAt: 8499, since: 0 }, null],
  [{ hPa: 1000, sampleAt: 10_000, since: 7001 }, null],
  [null, null],
])("the stream %j gives %s", (stream, hPa) => {
  expect(pressureToRecord(stream, 10_000)).toBe(hPa);
});

/**
 * The 12 s gap is longer than twice the tolerance of 5 s, so a time in its middle has no sample
 * near enough.
 */
const samples = [
  { t: 0, hPa: 1000 },
  { t: 4000, hPa: 1001 },
  { t: 16_000, hPa: 1002 },
];

test.each([
  [0, 1000],
  [2000, 1000.5],
  [4000, 1001],
  [9000, 1001],
  [10_000, null],
  [11_000, 1002],
  [-5001, null],
  [21_000, 1002],
])("pressure at %i ms is %s", (t, hPa) => {
  expect(pressureAt(samples, t)).toBe(hPa);
});

test("points get their pressure; samples from before the walk are dropped", () => {
  const point = (t: number) => ({ latitude: 47, longitude: 8, accuracy: 5, t });
  const points = [point(8000), point(10_000), point(15_000)];
  // The samples arrive in reverse to show that they get sorted. The first point is at 8000, so
  // samples before 3000 are dropped.
  expect(attachTrailPressure(points, [samples[2]!, samples[1]!, samples[0]!])).toEqual({
    points: [
      { ...points[0], pressureHpa: 1001 },
      { ...points[1], pressureHpa: null },
      { ...points[2], pressureHpa: 1002 },
    ],
    pressureTimeline: samples.slice(1),
  });
  expect(attachTrailPressure([], samples)).toBeNull();
  expect(attachTrailPressure([point(60_000)], samples)).toBeNull();
});
