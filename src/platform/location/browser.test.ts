/*
 * Tests `watchPosition` against a simulated browser whose clock, positions and permission are
 * under the tests' control. Tests add listeners with `watch()`, let time pass or change the
 * browser, and compare what was heard. The state of the shared watch outlives a test, so each one
 * starts an hour later and must leave no browser watch open.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { LocationAccuracy, watchPosition } from "./index.web";

const EVERY_SECOND = {
  accuracy: LocationAccuracy.high,
  distanceIntervalM: 0,
  timeIntervalMs: 1000,
};

const HOUR_MS = 3_600_000;

type Watch = [PositionCallback, PositionErrorCallback];

/** Like a real browser, it reports the position once and then only its changes. */
const browser = {
  watches: new Map<number, Watch>(),
  latitude: null as number | null,
  accuracyM: 5,
  /** Time of all reported positions, as if they came from a cache; null for the current time. */
  cachedMs: null as number | null,
  opened: 0,
  permission: Object.assign(new EventTarget(), { state: "granted" }),
  // Uses `browser` instead of `this`, so that it can be handed to `setTimeout` as it is. It reads
  // the position when it runs, not when the watch opens.
  report([onPosition]: Watch) {
    const coords = { latitude: browser.latitude, longitude: 0, accuracy: browser.accuracyM };
    const timestamp = browser.cachedMs ?? Date.now();
    onPosition({ coords, timestamp } as GeolocationPosition);
  },
  move(latitude: number) {
    browser.latitude = latitude;
    for (const watch of browser.watches.values()) browser.report(watch);
  },
  // Code 1 is a denied permission and ends the watch; code 2 stands for a lost signal. Without a
  // latitude, a watch opened later has no first position to report either.
  fail(code: number) {
    browser.latitude = null;
    const error = { code, PERMISSION_DENIED: 1, message: "denied" } as GeolocationPositionError;
    for (const [, onError] of browser.watches.values()) onError(error);
  },
};

let startMs = Date.now();
beforeEach(() => {
  // The watch remembers its last delivery from the test before, which must not count as recent.
  vi.useFakeTimers({ now: (startMs += HOUR_MS) });
  Object.assign(browser, { latitude: 1, accuracyM: 5, cachedMs: null, opened: 0 });
  browser.permission.state = "granted";
  vi.stubGlobal("navigator", {
    permissions: { query: async () => browser.permission },
    geolocation: {
      watchPosition(...watch: Watch) {
        // The count of opened watches doubles as the id, so `opened` also tells whether a watch
        // was restarted.
        const id = (browser.opened += 1);
        // Must be read before the watch is added. A second watch beside an open one hears nothing
        // until the next move, which is why listeners have to share one.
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
  // Fails a test that leaves a watch open, whether by a missing `stop` or by a watch that should
  // have ended itself.
  expect(browser.watches.size).toBe(0);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * Collects latitudes and failure messages in one list, so that their order shows too.
 */
function watch() {
  const heard: (number | string)[] = [];
  const accuraciesM: number[] = [];
  const stop = watchPosition(EVERY_SECOND, {
    onFix({ coords }) {
      heard.push(coords.latitude);
      accuraciesM.push(coords.accuracy!);
    },
    onFailed: ({ message }) => heard.push(message),
  });
  return { heard, accuraciesM, stop };
}

test("at rest, a new listener gets the position at once, and all get it again every ten seconds", async () => {
  const first = watch();
  await vi.advanceTimersByTimeAsync(5000);
  const second = watch();
  await vi.advanceTimersByTimeAsync(10);
  expect([first.heard, second.heard]).toEqual([[1], [1]]);
  // This leads to about 15 s. The restart 10 s after the first fix has then repeated the position,
  // and the next one is not due before 20 s.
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
  browser.permission.state = "prompt";
  await vi.advanceTimersByTimeAsync(60_000);
  // Every attempt to restart found "prompt" and only set the timer again, so the first watch is
  // still the one running.
  expect(browser.opened).toBe(1);
  browser.move(2);
  browser.permission.state = "granted";
  // The move set the restart timer anew. After 10 s it finds the permission granted, and the new
  // watch reports latitude 2 a second time.
  await vi.advanceTimersByTimeAsync(10_010);
  expect(heard).toEqual([1, 2, 2]);
  stop();
});

test("a lost signal doesn't end the watch, and a new listener gets no old position", async () => {
  const first = watch();
  await vi.advanceTimersByTimeAsync(2000);
  browser.fail(2);
  const second = watch();
  // One restart falls into this minute, but it has no position to report. Only a delivery
  // schedules the next restart, so the watch then simply stays open.
  await vi.advanceTimersByTimeAsync(60_000);
  expect([first.heard, second.heard]).toEqual([[1], []]);
  browser.move(2);
  expect([first.heard, second.heard]).toEqual([[1, 2], [2]]);
  first.stop();
  second.stop();
});

test("a new listener gets no position from before the page was hidden", async () => {
  const first = watch();
  await vi.advanceTimersByTimeAsync(2000);
  // Browsers report no positions to a hidden page, and stop its timers.
  vi.setSystemTime(Date.now() + HOUR_MS);
  const second = watch();
  await vi.advanceTimersByTimeAsync(100);
  // The position is still the current one, but it was delivered an hour ago, and a new listener
  // gets it only within 20 s of its delivery.
  expect(second.heard).toEqual([]);
  browser.move(2);
  expect([first.heard, second.heard]).toEqual([[1, 2], [2]]);
  first.stop();
  second.stop();
});

test("a revoked permission ends the watch; without permission it opens no dialog", async () => {
  const first = watch();
  await vi.advanceTimersByTimeAsync(2000);
  browser.fail(1);
  browser.permission.state = "prompt";
  const second = watch();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(first.heard).toEqual([1, "denied"]);
  expect(second.heard).toEqual([expect.stringContaining("undetermined")]);
  // Opening a watch would bring up a real browser's dialog, so the second listener must fail
  // without opening one.
  expect(browser.opened).toBe(1);
});

test("a watch ends when the user blocks the location, even if positions still come", async () => {
  const { heard } = watch();
  await vi.advanceTimersByTimeAsync(2000);
  browser.permission.state = "denied";
  browser.permission.dispatchEvent(new Event("change"));
  // The change listener reads the permission asynchronously, so the watch ends only after pending
  // promises have run.
  await vi.advanceTimersByTimeAsync(1);
  browser.move(2);
  expect(heard).toEqual([1, expect.stringContaining("denied")]);
});

test("an old approximate position keeps the accuracy by which it is recognised", async () => {
  vi.stubGlobal("navigator", { ...navigator, userAgent: "Linux; Android 10" });
  Object.assign(browser, { accuracyM: 2000, cachedMs: Date.now() - HOUR_MS });
  const { accuraciesM, stop } = watch();
  // The old position is held back for 10 s. Walking distance is not added to its 2000 m, because
  // an approximate position is recognised by exactly that number.
  await vi.advanceTimersByTimeAsync(10_100);
  expect(accuraciesM).toEqual([2000]);
  stop();
});

test("an old first position only counts if no other comes within ten seconds", async () => {
  browser.cachedMs = Date.now() - HOUR_MS;
  const first = watch();
  await vi.advanceTimersByTimeAsync(9000);
  expect(first.heard).toEqual([]);
  await vi.advanceTimersByTimeAsync(1100);
  expect(first.heard).toEqual([1]);
  // The watch restarts every ten seconds, and the browser reports the same position again.
  await vi.advanceTimersByTimeAsync(20_000);
  expect(first.heard).toEqual([1, 1, 1]);
  // The reported 5 m plus an hour's walk, 3600 s at 1.4 m/s, make 5045 m. Repeats keep this sum
  // instead of falling back to 5 m.
  expect(first.accuraciesM.map(Math.round)).toEqual([5045, 5045, 5045]);
  first.stop();

  // More than 20 s must pass since the last delivery, or the next old position would not be held
  // back.
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  const second = watch();
  await vi.advanceTimersByTimeAsync(1000);
  // This has the same time as the position being held back, so it counts as the same one and is
  // ignored.
  browser.move(2);
  expect(second.heard).toEqual([]);
  // Still an hour old by its time, but a new position: the clock may be wrong.
  browser.cachedMs += 1000;
  browser.move(3);
  expect(second.heard).toEqual([3]);
  second.stop();
});

test("a watch stopped before it has begun never begins", async () => {
  watch().stop();
  await vi.advanceTimersByTimeAsync(1000);
  // A start that ignored the earlier stop would show up here as an opened watch.
  expect(browser.opened).toBe(0);
});
