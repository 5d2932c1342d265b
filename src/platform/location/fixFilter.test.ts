/*
 * Tests how the filter thins out fixes by time and distance. Fake timers also drive
 * `performance.now`, so delivery times come out exact. `deliveries` builds a filter and records
 * the time since its creation and the latitude of what gets through.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { fixAt } from "./fake";
import { createFixFilter } from "./fixFilter";

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

function deliveries(distanceIntervalM: number, timeIntervalMs: number) {
  const heard: [number, number][] = [];
  const start = performance.now();
  const filter = createFixFilter({ distanceIntervalM, timeIntervalMs }, (fix) => {
    heard.push([performance.now() - start, fix.coords.latitude]);
  });
  return { filter, heard };
}

test("the last fix of a burst is delivered after the minimum time", () => {
  const { filter, heard } = deliveries(0, 15_000);
  for (const latitude of [1, 2, 3]) {
    filter.offer(fixAt(latitude, 0));
    vi.advanceTimersByTime(3000);
  }
  // The offers came at 0, 3 and 6 s. The third replaces the waiting second one and goes out at 15
  // s; nothing follows it.
  vi.advanceTimersByTime(60_000);
  expect(heard).toEqual([
    [0, 1],
    [15_000, 3],
  ]);
});

test("fixes closer than the minimum distance are dropped", () => {
  const steps = [60, 60.00005, 60.0001]; // 0, 5.6 and 11.1 m
  // Distance counts from the last delivered fix: the third step is less than 10 m from the dropped
  // second one, but 11.1 m from the first, so it passes.
  for (const [distanceM, expected] of [
    [10, [60, 60.0001]],
    [0, steps],
  ] as const) {
    const { filter, heard } = deliveries(distanceM, 1000);
    for (const latitude of steps) {
      filter.offer(fixAt(latitude, 0));
      vi.advanceTimersByTime(1000);
    }
    expect(heard.map(([, latitude]) => latitude)).toEqual(expected);
  }
});

test("a phone at rest still reports every five seconds, one without a signal doesn't", () => {
  const { filter, heard } = deliveries(10, 2000);
  for (let second = 0; second < 12; second += 1) {
    filter.offer(fixAt(60, 0));
    vi.advanceTimersByTime(1000);
  }
  // The last offer came at 11 s. It goes out at 15 s, when the next repeat is due, and then the
  // filter stays silent.
  vi.advanceTimersByTime(60_000);
  expect(heard.map(([atMs]) => atMs)).toEqual([0, 5000, 10_000, 15_000]);
});

test("a stopped filter delivers nothing more", () => {
  const { filter, heard } = deliveries(0, 1000);
  filter.offer(fixAt(1, 0));
  // Comes within the minimum time, so it is still waiting when the filter stops and must be
  // discarded.
  filter.offer(fixAt(2, 0));
  filter.stop();
  vi.runAllTimers();
  expect(heard).toHaveLength(1);
});
