/*
 * Runs the averaged position search on a fake device with fake time. `begin` opens the search,
 * `hear` delivers one fix and lets a second pass, and the tests compare the last progress shown
 * with what `read` returns. The clean-up stops the search and fails if the device still has an
 * open watch.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { destinationPoint, distanceBetween } from "@/geo/geodesy";
import { setAppState } from "@/platform/appState/fake";
import { device } from "@/platform/location/fake";
import { useAppStore } from "@/store/appStore";
import { fromLiveFix } from "./sharedLocation";
import { type FixProgress, watchAveragedFix } from "./watchAveragedFix";

const PLACE = { latitude: 47, longitude: 8 };
const eastM = (metres: number) => destinationPoint(PLACE.latitude, PLACE.longitude, 90, metres);

let shown: FixProgress | null = null;
let watch: ReturnType<typeof watchAveragedFix>;

beforeEach(() => {
  vi.useFakeTimers({ now: 1_700_000_000_000 });
  useAppStore.setState({ ...useAppStore.getInitialState() }, true);
});
afterEach(() => {
  watch.stop();
  expect(device.watches).toEqual([]);
  vi.useRealTimers();
});

function fixAt(metres: number, speed: number | null = null, accuracy = 5) {
  return { coords: { ...eastM(metres), accuracy, speed }, timestamp: Date.now() };
}

function begin() {
  watch = watchAveragedFix((progress) => (shown = progress));
}

async function hear(...fix: Parameters<typeof fixAt>) {
  device.deliver(fixAt(...fix));
  await vi.advanceTimersByTimeAsync(1000);
}

test("an old position loses accuracy every minute and is dropped after ten", async () => {
  useAppStore.getState().setSharedUserLocation(fromLiveFix(fixAt(0)));
  await vi.advanceTimersByTimeAsync(120_000);
  begin();
  expect(shown).toMatchObject({ hasPosition: true, acquiring: true });
  expect(watch.read()!.accuracyM).toBeCloseTo(5 + 120 * 1.4);
  // The age is now 605 s, and a review, due every 5 s, falls on that moment.
  await vi.advanceTimersByTimeAsync(485_000);
  expect(shown).toMatchObject({ hasPosition: false, accuracyM: null });
  expect(watch.read()).toBeNull();
});

test("fixes at rest are averaged, and the average loses accuracy without a signal", async () => {
  begin();
  for (let second = 0; second < 9; second++) await hear(second % 3);
  expect(shown).toMatchObject({ hasPosition: true, acquiring: false });
  expect(watch.read()!.accuracyM).toBeLessThan(2);
  // The last periodic review comes 57 s after the last fix: 57 × 1.4 ≈ 80 m, plus the error of the
  // average itself.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(shown!.accuracyM).toBeGreaterThan(80);
});

// The last fix is 61 s old when the next one comes: 61 × 1.4 ≈ 85 m of doubt. A fix of ±5 m
// outweighs that and wins with its own place, 80 m away. One of ±85 m weighs the same, so the
// result lies halfway at 40 m, with 85 / √2 ≈ 60 m.
test.each([
  [5, 80, 5],
  [85, 40, 60],
])(
  "after a minute without fixes, the average weighs as much as one fix of ±85 m (next one: ±%d m)",
  async (accuracy, offM, accuracyM) => {
    begin();
    for (let second = 0; second < 30; second++) await hear(0);
    await vi.advanceTimersByTimeAsync(60_000);
    await hear(80, null, accuracy);
    const found = watch.read()!;
    expect(distanceBetween(found.position, eastM(offM))).toBeLessThan(2);
    expect(Math.abs(found.accuracyM! - accuracyM)).toBeLessThan(1);
  },
);

test("after sleep, the accuracy is reviewed when the app returns", async () => {
  begin();
  await hear(0);
  setAppState("background");
  // This moves the clock without running timers, so only the app's return can cause the review.
  vi.setSystemTime(Date.now() + 60_000);
  setAppState("active");
  expect(shown!.accuracyM).toBeGreaterThan(80);
});

test("the same fix again keeps the accuracy as it is", async () => {
  begin();
  // Made once, so each delivery has the same timestamp. Six separate measurements would bring ±5 m
  // down to about 2 m.
  const fix = fixAt(0);
  for (let seconds = 0; seconds < 60; seconds += 10) {
    device.deliver(fix);
    await vi.advanceTimersByTimeAsync(10_000);
  }
  expect(watch.read()!.accuracyM).toBeCloseTo(5);
});

test.each([
  ["that tells its speed", 1.4, 3],
  ["without a speed", null, 10],
])(
  "a user who walks during the search (phone %s) gets the latest position",
  async (_, speed, offM) => {
    begin();
    // `speed && 0` gives 0 for a phone that reports speeds and null for one that doesn't.
    for (let second = 0; second < 5; second++) await hear(0, speed && 0);
    for (let metres = 1.4; metres <= 42; metres += 1.4) await hear(metres, speed);
    const found = watch.read()!;
    expect(distanceBetween(found.position, eastM(42))).toBeLessThan(offM);
  },
);
