/*
 * Runs the live step count against a fake phone and the app store: each test starts with a running
 * count, and afterwards none of its counters may be left. `walk` waits for the single counter,
 * which `startLiveStepCount` registers only after an awaited permission check, then reports a
 * total to it.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { phone } from "@/platform/steps/fake";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { startLiveStepCount } from "./liveSteps";

const PLACE = { latitude: 0, longitude: 0, accuracy: 5 };
let stop = () => {};

beforeEach(async () => {
  await new Promise<void>((resolve) => onceHydrated(resolve));
  stop = startLiveStepCount();
});
afterEach(() => {
  stop();
  expect(phone.counters.size).toBe(0);
});

async function walk(steps: number) {
  await vi.waitFor(() => expect(phone.counters.size).toBe(1));
  for (const tell of phone.counters) tell(steps);
}

function endRecording() {
  const { recordingPoints, commitTrailBatch, stopTrailRecording } = useAppStore.getState();
  const [origin] = recordingPoints;
  commitTrailBatch([origin!, { ...origin!, latitude: 0.001, t: origin!.t + 60_000 }], false);
  stopTrailRecording();
  return useAppStore.getState().trails["pin"]!;
}

test("a restart of the app during a walk keeps the steps counted so far", async () => {
  const { startTrailRecording } = useAppStore.getState();
  startTrailRecording("pin", false, PLACE);
  await walk(900);
  stop();
  stop = startLiveStepCount();
  // A counter reports its total since it was registered, which is added to the 900 steps stored
  // before: 60 makes 960, then 100 makes 1000, not 1060.
  await walk(60);
  await walk(100);
  expect(endRecording()).toMatchObject({ steps: 1000, stepsPending: true });

  // The next recording starts from zero, not from 1000.
  startTrailRecording("pin", false, PLACE);
  await walk(7);
  expect(endRecording().steps).toBe(7);
});
