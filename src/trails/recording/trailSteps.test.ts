/*
 * Runs the step counter against a fake pedometer and the real app store. Starting and stopping a
 * recording in the store is what makes startTrailSteps begin and settle a count, so the tests
 * drive the store and then read the saved trail. Fake time stands in for the delay before a count
 * is settled.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { pedometer } from "@/platform/steps/fake";
import { onceHydrated, useAppStore } from "@/store/appStore";
import type { Trail } from "@/store/types";
import { startTrailSteps } from "./trailSteps";

const PLACE = { latitude: 0, longitude: 0 };
let stop = () => {};

beforeEach(async () => {
  // The store loads under real timers, since a wait that relies on a timer would hang under fake
  // ones.
  await new Promise<void>((resolve) => onceHydrated(resolve));
  vi.useFakeTimers();
  pedometer.permission = { granted: true, canAskAgain: true };
});
afterEach(() => {
  // Stopping comes before the reset of the store, which would otherwise look like the end of a
  // recording and start another settling timer.
  stop();
  expect(pedometer.listeners.size).toBe(0);
  useAppStore.setState({ trails: {}, recordingTrailPinId: null });
  vi.useRealTimers();
});

async function record(steps: number, beforeStart = () => {}) {
  const store = useAppStore.getState();
  beforeStart();
  store.startTrailRecording("pin", false, { ...PLACE, accuracy: 5 });
  // Lets the checks of the counter and the permission resolve, so that the pedometer has its
  // listener before the walk.
  await vi.advanceTimersByTimeAsync(0);
  pedometer.walk(steps - 2);
  const [origin] = useAppStore.getState().recordingPoints;
  store.commitTrailBatch([origin!, { ...origin!, latitude: 0.001, t: origin!.t + 60_000 }], false);
  store.stopTrailRecording();
  // The last steps arrive 1 s after the stop, within the 5 s that the counter is given. The count
  // is a running total: 118, then 120, makes 120.
  await vi.advanceTimersByTimeAsync(1000);
  pedometer.walk(steps);
  await vi.advanceTimersByTimeAsync(10_000);
  return useAppStore.getState().trails["pin"]!;
}

test("a walk has its steps, with those that are told late", async () => {
  stop = startTrailSteps();
  const trail = await record(120);
  expect(trail.steps).toBe(120);
  expect(trail).not.toHaveProperty("stepsPending");
});

test("without the permission nothing is counted, and nobody goes on waiting", async () => {
  stop = startTrailSteps();
  const trail = await record(120, () => {
    pedometer.permission = { granted: false, canAskAgain: true };
  });
  expect(trail).not.toHaveProperty("steps");
  expect(trail).not.toHaveProperty("stepsPending");
});

test("a count that another process began is not told as if it were whole", async () => {
  const left = { pinId: "old", points: [], stepsPending: true } as unknown as Trail;
  useAppStore.setState({ trails: { old: left } });
  useAppStore.getState().startTrailRecording("pin", false, PLACE);
  // The recording is now 60 s old, far beyond the 2 s in which a count may still begin.
  await vi.advanceTimersByTimeAsync(60_000);
  stop = startTrailSteps();
  await vi.advanceTimersByTimeAsync(0);
  expect(pedometer.listeners.size).toBe(0);
  expect(useAppStore.getState().trails["old"]).not.toHaveProperty("stepsPending");
});
