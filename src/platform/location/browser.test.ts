import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { LocationAccuracy, watchPosition } from "./index.web";

const EVERY_SECOND = {
  accuracy: LocationAccuracy.high,
  distanceIntervalM: 0,
  timeIntervalMs: 1000,
};

type Watch = [PositionCallback, PositionErrorCallback];

/** Like a real browser, it reports the position once and then only its changes. */
const browser = {
  watches: new Map<number, Watch>(),
  latitude: null as number | null,
  opened: 0,
  permission: "granted",
  report([onPosition]: Watch) {
    const coords = { latitude: browser.latitude, longitude: 0, accuracy: 5 };
    onPosition({ coords, timestamp: Date.now() } as GeolocationPosition);
  },
  move(latitude: number) {
    browser.latitude = latitude;
    for (const watch of browser.watches.values()) browser.report(watch);
  },
  fail(code: number) {
    browser.latitude = null;
    const error = { code, PERMISSION_DENIED: 1, message: "denied" } as GeolocationPositionError;
    for (const [, onError] of browser.watches.values()) onError(error);
  },
};

beforeEach(() => {
  vi.useFakeTimers();
  Object.assign(browser, { latitude: 1, opened: 0, permission: "granted" });
  vi.stubGlobal("navigator", {
    permissions: { query: async () => ({ state: browser.permission }) },
    geolocation: {
      watchPosition(...watch: Watch) {
        const id = (browser.opened += 1);
        const isFirst = browser.watches.size === 0;
        browser.watches.set(id, watch);
        if (isFirst && browser.latitude !== null) setTimeout(browser.report, 1, watch);
        return id;
      },
      clearWatch: (id: number) => browser.watches.delete(id),
    },
  });
});
afterEach(() => {
  expect(browser.watches.size).toBe(0);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

function watch() {
  const heard: (number | string)[] = [];
  const stop = watchPosition(EVERY_SECOND, {
    onFix: ({ coords }) => heard.push(coords.latitude),
    onFailed: ({ message }) => heard.push(message),
  });
  return { heard, stop };
}

test("at rest, a new listener gets the position at once, and all get it again every ten seconds", async () => {
  const first = watch();
  await vi.advanceTimersByTimeAsync(5000);
  const second = watch();
  await vi.advanceTimersByTimeAsync(10);
  expect([first.heard, second.heard]).toEqual([[1], [1]]);
  await vi.advanceTimersByTimeAsync(10_000);
  expect([first.heard, second.heard]).toEqual([
    [1, 1],
    [1, 1],
  ]);
  first.stop();
  second.stop();
});

test("at rest, a watch whose permission has ended goes on, and restarts only with a new one", async () => {
  const { heard, stop } = watch();
  await vi.advanceTimersByTimeAsync(5000);
  browser.permission = "prompt";
  await vi.advanceTimersByTimeAsync(60_000);
  expect(browser.opened).toBe(1);
  browser.move(2);
  browser.permission = "granted";
  await vi.advanceTimersByTimeAsync(10_010);
  expect(heard).toEqual([1, 2, 2]);
  stop();
});

test("a lost signal doesn't end the watch, and a new listener gets no old position", async () => {
  const first = watch();
  await vi.advanceTimersByTimeAsync(2000);
  browser.fail(2);
  const second = watch();
  await vi.advanceTimersByTimeAsync(60_000);
  expect([first.heard, second.heard]).toEqual([[1], []]);
  browser.move(2);
  expect([first.heard, second.heard]).toEqual([[1, 2], [2]]);
  first.stop();
  second.stop();
});

test("a revoked permission ends the watch; without permission it opens no dialog", async () => {
  const first = watch();
  await vi.advanceTimersByTimeAsync(2000);
  browser.fail(1);
  browser.permission = "prompt";
  const second = watch();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(first.heard).toEqual([1, "denied"]);
  expect(second.heard).toEqual([expect.stringContaining("undetermined")]);
  expect(browser.opened).toBe(1);
});

test("a watch stopped before it has begun never begins", async () => {
  watch().stop();
  await vi.advanceTimersByTimeAsync(1000);
  expect(browser.opened).toBe(0);
});
