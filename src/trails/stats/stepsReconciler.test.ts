/*
 * Runs the reconciler against the real store, a fake phone and fake timers. Each walk saves a
 * trail under one pin, and the tests then change the phone's step times, its permission or the app
 * state and check what the store holds. Timers and promises move on only when a test advances the
 * clock, so each trigger is followed by a settle. The last tests cover the step subscription by
 * itself and the choice of the question.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setAppState } from "@/platform/appState/fake";
import { phone } from "@/platform/steps/fake";
import { openPlayServicesSettings, requestStepPermission } from "@/sensors/steps";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { stepQuestion } from "./stepQuestion";
import { startTrailStepsReconciler } from "./stepsReconciler";

const PLACE = { latitude: 0, longitude: 0 };
const MINUTE_MS = 60_000;
const GRANTED = { granted: true, canAskAgain: true, undetermined: false };
const REFUSED = { ...GRANTED, granted: false };
/**
 * Does nothing by default, so the cleanup can call it even if the first test to run never starts a
 * reconciler.
 */
let stop = () => {};

beforeEach(async () => {
  // Hydration is awaited before the fake timers take over, so it cannot hang on a clock that
  // nobody advances.
  await new Promise<void>((resolve) => onceHydrated(resolve));
  vi.useFakeTimers();
  phone.permission = GRANTED;
  phone.stepTimes = [];
  phone.subscribedAt = [];
});
afterEach(() => {
  // Stopped first, so that resetting the trails below does not set off another pass.
  stop();
  vi.restoreAllMocks();
  vi.useRealTimers();
  useAppStore.setState({ trails: {}, stepRecordingSince: null });
});

/**
 * Valid only once a walk has saved its trail; before that the value is undefined despite the
 * assertion.
 */
const trail = () => useAppStore.getState().trails["pin"]!;
/**
 * Advancing by 0 ms runs the timers that are due and lets pending promises finish, without moving
 * the clock.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

/** A walk of ten minutes with a step each minute. Play services record the last two steps late. */
async function walk() {
  const { startTrailRecording, commitTrailBatch, stopTrailRecording } = useAppStore.getState();
  startTrailRecording("pin", false, { ...PLACE, accuracy: 5 });
  const startedAt = Date.now();
  await vi.advanceTimersByTimeAsync(10 * MINUTE_MS);
  const [origin] = useAppStore.getState().recordingPoints;
  // The second point lies 0.001 degrees of latitude further on, about 111 m, and carries the time
  // of the end, so the trail has both a length and a duration.
  commitTrailBatch([origin!, { ...origin!, latitude: 0.001, t: Date.now() }], false);
  // One step at the end of each minute, 1 to 10. The phone first knows the first eight, and
  // recordLate supplies all ten.
  const times = Array.from({ length: 10 }, (_, minute) => startedAt + (minute + 1) * MINUTE_MS);
  phone.stepTimes = times.slice(0, 8);
  stopTrailRecording();
  await settle();
  return { recordLate: () => (phone.stepTimes = times) };
}

test("steps are read at once, and again five minutes after the end", async () => {
  stop = startTrailStepsReconciler();
  await settle();
  const { recordLate } = await walk();
  // The early count is stored at once but stays marked as pending, since the phone may still add
  // steps.
  expect(trail()).toMatchObject({ steps: 8, stepsPending: true });
  recordLate();
  await vi.advanceTimersByTimeAsync(5 * MINUTE_MS);
  expect(trail().steps).toBe(10);
  expect(trail()).not.toHaveProperty("stepsPending");
  // Two passes have run by now, yet the phone was asked to subscribe once.
  expect(phone.subscribedAt).toHaveLength(1);
});

test("an app that was closed during the walk reads the steps at its next start", async () => {
  stop = startTrailStepsReconciler();
  await settle();
  // The subscription made before this stop goes on counting, while the end of the walk reaches no
  // reconciler.
  stop();
  const { recordLate } = await walk();
  recordLate();
  // An hour is well past the five minutes of settling, so the first read at the next start is
  // already final.
  await vi.advanceTimersByTimeAsync(60 * MINUTE_MS);
  expect(trail()).not.toHaveProperty("steps");
  stop = startTrailStepsReconciler();
  await settle();
  expect(trail().steps).toBe(10);
});

test("a failed read is repeated when the app returns to the foreground", async () => {
  vi.spyOn(console, "warn").mockImplementation(() => {});
  stop = startTrailStepsReconciler();
  await settle();
  // Rejects a single call; later reads reach the fake phone again.
  vi.spyOn(phone, "readSteps").mockRejectedValueOnce(new Error("busy"));
  await walk();
  expect(trail()).toMatchObject({ stepsPending: true });
  expect(trail()).not.toHaveProperty("steps");
  setAppState("active");
  await settle();
  // The late steps were never recorded in this test, so the repeated read finds eight.
  expect(trail().steps).toBe(8);
});

test("after a revoked permission is granted again, steps count from the next trail on", async () => {
  stop = startTrailStepsReconciler();
  await settle();
  phone.permission = REFUSED;
  await walk();
  // The pass that found the permission missing has forgotten the start of the recording.
  expect(useAppStore.getState().stepRecordingSince).toBeNull();
  expect(trail()).toMatchObject({ stepsPending: true });
  phone.permission = GRANTED;
  await requestStepPermission();
  await settle();
  // The new subscription begins after the walk, so the trail can no longer be counted: it loses
  // its pending mark and gets no steps.
  expect(phone.subscribedAt).toHaveLength(2);
  expect(trail()).not.toHaveProperty("steps");
  expect(trail()).not.toHaveProperty("stepsPending");
});

test("a new phone with the data of the old one subscribes, too", async () => {
  // Later imports create fresh copies of the modules. The phone and the store must therefore be
  // imported again here, as those at the top belong to the old copies.
  vi.resetModules();
  const { phone: newPhone } = await import("@/platform/steps/fake");
  const { ensureStepRecording } = await import("@/sensors/steps");
  const { useAppStore: store } = await import("@/store/appStore");
  // The store claims a subscription that this phone has never seen, as after a restored backup.
  store.setState({ stepRecordingSince: 1 });
  await ensureStepRecording();
  await ensureStepRecording();
  expect(newPhone.subscribedAt).toHaveLength(1);
  // The restored start is kept, not replaced by the time of the new subscription.
  expect(store.getState().stepRecordingSince).toBe(1);
});

test("a refusal by Play services is checked again after a visit to their settings", async () => {
  const subscribe = vi
    .spyOn(phone, "subscribe")
    .mockRejectedValueOnce(Object.assign(new Error(), { code: "E_PLAY_SERVICES_PERMISSION" }));
  stop = startTrailStepsReconciler();
  await settle();
  setAppState("active");
  await settle();
  // Returning to the foreground is not enough to try again after this refusal; the visit to the
  // settings below makes the difference.
  expect(subscribe).toHaveBeenCalledTimes(1);
  await openPlayServicesSettings();
  setAppState("active");
  await settle();
  expect(subscribe).toHaveBeenCalledTimes(2);
  expect(useAppStore.getState().stepRecordingSince).not.toBeNull();
});

// Columns are the case, whether steps can be counted, the permission, the block by Play services,
// and the expected message; undefined stands for no question. The row with a granted permission
// and a block fixes the order of the checks.
test.each([
  ["not known yet", null, null, false, undefined],
  ["no step counting", false, null, false, undefined],
  ["granted", true, GRANTED, false, undefined],
  ["Play services refuse", true, GRANTED, true, "trail.steps.playServicesBlocked"],
  ["never asked", true, REFUSED, false, "trail.steps.message"],
  [
    "refused for good",
    true,
    { ...REFUSED, canAskAgain: false },
    false,
    "trail.steps.blockedAndroid",
  ],
])("question below a trail without steps: %s", (_, available, permission, blocked, message) => {
  const question = stepQuestion({ available, permission, playServicesBlocked: blocked });
  expect(question?.message).toBe(message);
});
