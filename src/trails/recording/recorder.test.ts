/*
 * Drives recordings through the app store and `trailConsumer.handle`, with fakes in place of the
 * phone, and checks the recorded points, the finished trail or what reached the storage. Some
 * tests also start the recorder, whose subscriptions note interruptions and renew the request to
 * the location service; they stop it again at the end, or it would react to later changes of the
 * store. Expected lengths are in metres: 0.001 degrees of latitude are about 111 m.
 */
import { afterEach, expect, test, vi } from "vitest";
import { trailLengthM } from "@/geo/trail/trailPath";
import { startLocationService } from "@/location/background/service";
import { fromLiveFix } from "@/location/sharedLocation";
import { setAppState } from "@/platform/appState/fake";
import { phone } from "@/platform/backgroundLocation/fake";
import { fixAt } from "@/platform/location/fake";
import * as storage from "@/platform/storage/fake";
import { flushPersistedState, onceHydrated, useAppStore } from "@/store/appStore";
import { startTrailRecorder, trailConsumer } from "./recorder";
import { AWAITED_PIN_ID } from "./trailStart";

// Tests that set the time fake only `Date`, so that `waitFor` and delayed storage still run on
// real timers. The real clock must be back for the next test.
afterEach(() => void vi.useRealTimers());

const MINUTE_MS = 60_000;
const recorded = () => useAppStore.getState().recordingPoints;

test("the way made while the app was closed doesn't count", async () => {
  vi.spyOn(console, "info").mockReturnValue();
  const now = Date.now();
  const at = (latitude: number, minutesAgo: number) => ({
    ...fixAt(latitude, 8),
    timestamp: now - minutesAgo * MINUTE_MS,
  });
  const point = (latitude: number, t: number) => ({ latitude, longitude: 8, t, accuracy: 5 });
  await new Promise<void>((resolve) => onceHydrated(resolve));
  useAppStore.setState({
    recordingTrailPinId: "hut",
    recordingPoints: [point(47, now - 181 * MINUTE_MS), point(47.001, now - 180 * MINUTE_MS)],
  });
  const stop = startTrailRecorder();
  // The phone is put away before the first fix, which is an old one.
  setAppState("background");
  // An empty delivery has no newest fix, so it must leave the interruption in place for the real
  // fixes that follow.
  await trailConsumer.handle([]);
  // The first two fixes each follow a long gap and are marked `resumed`. The third comes 24 s
  // after the second, which ends the interruption. So only the steps from 47 to 47.001 and from
  // 47.05 to 47.051 count: 2 × 111 m = 222 m, though all five points are kept.
  for (const fix of [at(47.02, 60), at(47.05, 0.4), at(47.051, 0)])
    await trailConsumer.handle([fix]);
  stop();
  expect(recorded()).toHaveLength(5);
  expect(trailLengthM(recorded())).toBeCloseTo(222, 0);
  expect(useAppStore.getState().hasLostRecording).toBe(true);
});

test("a recording that ended in the pocket counts as lost, also back at its last point", () => {
  const twoHoursAgo = Date.now() - 120 * MINUTE_MS;
  useAppStore.setState({
    recordingTrailPinId: "hut",
    recordingPoints: [{ latitude: 47, longitude: 8, t: twoHoursAgo, accuracy: 5 }],
    hasLostRecording: false,
  });
  const stop = startTrailRecorder();
  // The fix lies exactly on the last point, so no second point is added and `markResumed` has no
  // pair in which to find the gap. The loss must be noticed all the same. The call needs no
  // `await`, since everything up to the commit runs synchronously.
  void trailConsumer.handle([fixAt(47, 8)]);
  useAppStore.getState().stopTrailRecording();
  stop();
  expect(useAppStore.getState().hasLostRecording).toBe(true);
});

// The walk ended about 20 hours ago. Whatever was recorded after that gap is cut off when it is
// short, like the 56 m of the second case, but stays when it is a walk of its own, like the 1.9 km
// of the third.
test.each([
  ["where it ended", [], 3],
  ["at home after some steps", [47.1, 47.1005], 3],
  ["after a second walk", [47.1, 47.117], 5],
])("the day after a walk, its recording is stopped %s", (_, laterLatitudes, keptPoints) => {
  vi.useFakeTimers({ toFake: ["Date"] });
  const now = Date.now();
  const point = (latitude: number, minutesAgo: number) => ({
    latitude,
    longitude: 8,
    t: now - minutesAgo * MINUTE_MS,
    accuracy: 5,
  });
  const points = [
    ...[47, 47.001, 47.002].map((latitude, i) => point(latitude, 1200 - i)),
    ...laterLatitudes.map((latitude, i) => point(latitude, 30 - 30 * i)),
  ];
  useAppStore.setState({ recordingTrailPinId: "hut", recordingPoints: points });
  useAppStore.getState().stopTrailRecording();
  const trail = useAppStore.getState().trails["hut"]!;
  expect(trail.points).toEqual(points.slice(0, keptPoints));
  // The trail ends with its last kept point, not when the recording was stopped a day later.
  expect(trail.endedAt).toBe(trail.points.at(-1)!.t);
});

test("a recording without a position gets its pin with the first one, and isn't warned of again", async () => {
  const { startTrailRecording, acknowledgeWeakTrailSignal } = useAppStore.getState();
  startTrailRecording(AWAITED_PIN_ID, true);
  acknowledgeWeakTrailSignal();
  useAppStore.setState({ recordingStartedAt: Date.now() - MINUTE_MS });
  const at = (latitude: number, minutes: number, accuracy = 5) => {
    const { coords } = fixAt(latitude, 8);
    return { coords: { ...coords, accuracy }, timestamp: Date.now() + minutes * MINUTE_MS };
  };
  // An hour old, so it is dropped as older than the recording, and the pin is still awaited
  // afterwards.
  const lastKnown = at(46, -60);
  await trailConsumer.handle([lastKnown]);
  expect(useAppStore.getState().recordingTrailPinId).toBe(AWAITED_PIN_ID);
  // The first position is a rough one.
  for (const fixes of [[lastKnown, at(47.01, 0, 900)], [at(47, 0.1)], [at(47.001, 1)]]) {
    // The old fix comes again with the same timestamp and is dropped again, since only a newer one
    // would show that the clocks differ. The fix with accuracy 900 then creates the pin at 47.01
    // as a provisional origin. The precise fix replaces that origin and moves the pin to 47, and
    // the last one adds the second point.
    await trailConsumer.handle(fixes);
  }
  const { pins, recordingTrailPinId, recordingWeakSignalAck } = useAppStore.getState();
  expect(pins[0]).toMatchObject({ id: recordingTrailPinId, name: "New Trail", latitude: 47 });
  expect(recorded()).toHaveLength(2);
  // `beginAt` sets the pin and the start time anew, which must not reset the acknowledged warning.
  expect(recordingWeakSignalAck).toBe(true);
});

test("the way through a tunnel counts, also if the app returns meanwhile", async () => {
  vi.spyOn(console, "info").mockReturnValue();
  setAppState("active");
  const stops = [startLocationService([trailConsumer]), startTrailRecorder()];
  useAppStore.getState().startTrailRecording("hut", false, fixAt(47, 8).coords);
  await vi.waitFor(() => expect(phone.running.size).toBe(1));
  // On return, `noteInterruption` takes the recording as continued only if the request is still
  // set and the service runs in the foreground. Otherwise the point after the tunnel could be
  // marked `resumed`, and its 1112 m would be lost.
  phone.isInForeground = true;
  setAppState("background");
  setAppState("active");
  await trailConsumer.handle([{ ...fixAt(47.01, 8), timestamp: Date.now() + MINUTE_MS }]);
  for (const stop of stops) stop();
  expect(trailLengthM(recorded())).toBeCloseTo(1112, 0);
});

// Each number is how many minutes the phone's clock is off at one of twelve fixes, taken 10 s
// apart. Satellite times ignore these jumps, while times of the phone jump along with its clock.
test.each([
  ["satellites", [0, 0, 0, 0, -60, -60, -60, -60, 60, 60, 60, 60]],
  ["the phone", [0, 0, 0, 0, 0, 0, -60, -60, -60, -60, -60, -60]],
])("changes of the clock don't change a walk's duration, with times of %s", async (from, clock) => {
  vi.useFakeTimers({ toFake: ["Date"] });
  const startedAt = Date.now();
  useAppStore.setState({ recordingTrailPinId: "hut", recordingPoints: [] });
  for (const [i, minutes] of clock.entries()) {
    const takenAt = startedAt + i * 10_000;
    vi.setSystemTime(takenAt + minutes * MINUTE_MS);
    const timestamp = from === "the phone" ? Date.now() : takenAt;
    const fix = { ...fixAt(47 + i / 1000, 8), timestamp };
    fromLiveFix(fix);
    // With times of the phone, the seventh fix is older than the last point and is skipped as
    // late. The eighth is newer than that one but still older than the last point, so the earlier
    // points are moved to the new clock. On a straight line the skipped point costs no length: 11
    // × 111 m = 1223 m.
    await trailConsumer.handle([fix]);
  }
  useAppStore.getState().stopTrailRecording();
  const trail = useAppStore.getState().trails["hut"]!;
  const times = trail.points.map(({ t }) => t);
  expect(times).toEqual(times.toSorted((a, b) => a - b));
  expect(trailLengthM(trail.points)).toBeCloseTo(1223, 0);
  expect(trail.endedAt).toBe(Date.now());
  // Eleven intervals of 10 s make 110 s. The end is on the phone's current clock, so the start
  // must have moved along with it.
  expect(Math.abs(trail.endedAt - trail.startedAt - 110_000)).toBeLessThanOrEqual(20_000);
});

test("the age of a cached position changes no times of a walk", async () => {
  vi.useFakeTimers({ toFake: ["Date"] });
  const startedAt = Date.now();
  useAppStore.setState({ recordingTrailPinId: "hut", recordingPoints: [] });
  for (const latitude of [47, 47.001]) {
    fromLiveFix(fixAt(latitude, 8));
    await trailConsumer.handle([fixAt(latitude, 8)]);
  }
  vi.setSystemTime(startedAt + 60 * MINUTE_MS);
  const cached = { ...fixAt(47.001, 8), timestamp: startedAt };
  // A browser reports its last position again to each new watch.
  fromLiveFix(cached);
  // The position is an hour old both times. This must not pass for a clock that is an hour ahead,
  // which would shift the start of the walk.
  fromLiveFix(cached);
  useAppStore.getState().stopTrailRecording();
  expect(useAppStore.getState().trails["hut"]!.startedAt).toBe(startedAt);
  useAppStore.getState().startTrailRecording("hut", false, fixAt(47, 8).coords);
  expect(recorded()[0]!.t).toBe(Date.now());
});

test("a recording whose app starts anew for each fix is complete, also an hour ahead", async () => {
  vi.useFakeTimers({ toFake: ["Date"] });
  // After `vi.resetModules` the new modules still get this same storage, so they find what the
  // earlier app stored.
  vi.doMock("@/platform/storage", () => storage);
  const startedAt = Date.now();
  useAppStore.setState({ recordingTrailPinId: "hut", recordingPoints: [] });
  await flushPersistedState();
  let app = { useAppStore };
  let deliver = trailConsumer.handle;
  for (let i = 0; i < 8; i++) {
    if (i > 3) {
      // The fix arrives before the store has loaded.
      storage.pace.delayMs = () => 50;
      vi.resetModules();
      (await import("@/platform/appState/fake")).setAppState("background");
      const service = await import("@/location/background/service");
      // Only the service is started, not the recorder, so `noteInterruption` never runs and the
      // points aren't marked as resumed.
      service.startLocationService([(await import("./recorder")).trailConsumer]);
      const { phone: restarted } = await import("@/platform/backgroundLocation/fake");
      // The fixes go through the background task, whose handler has to wait for the slowly loading
      // store. If it didn't, the fix would meet a store without a recording and be lost.
      deliver = (fixes) => restarted.deliver(service.LOCATION_TASK, [...fixes]);
      app = await import("@/store/appStore");
    }
    const takenAt = startedAt + i * MINUTE_MS;
    vi.setSystemTime(takenAt + 60 * MINUTE_MS);
    await deliver([{ ...fixAt(47 + i / 1000, 8), timestamp: takenAt }]);
    if (i === 3) await flushPersistedState();
  }
  storage.pace.delayMs = () => 0;
  // All eight points are there: 7 × 111 m = 778 m.
  expect(trailLengthM(app.useAppStore.getState().recordingPoints)).toBeCloseTo(778, 0);
});

test("of two recordings started at once in two windows, the replaced one leaves no pin", async () => {
  const stop = startTrailRecorder();
  const pin = { latitude: 47, longitude: 8, category: "route", photoUri: null } as const;
  const { addPin, startTrailRecording } = useAppStore.getState();
  const [mine, theirs] = [addPin({ ...pin, name: "Mine" }), addPin({ ...pin, name: "Theirs" })];
  startTrailRecording(mine, true);
  // Stands for the write of the other window. The id changes from one pin to another without
  // `null` between, which is how the recorder recognises a replaced recording; it then discards
  // the earlier pin if that was created automatically.
  useAppStore.setState({ recordingTrailPinId: theirs });
  await vi.waitFor(() =>
    expect(useAppStore.getState().pins.map(({ name }) => name)).toEqual(["Theirs"]),
  );
  stop();
});

test("in the background each position is stored at once", async () => {
  vi.spyOn(console, "warn").mockReturnValue();
  await new Promise<void>((resolve) => onceHydrated(resolve));
  useAppStore.getState().startTrailRecording("hut", false);
  setAppState("background");
  // Stored points can be spread over several entries, so these are counted together.
  const keptPoints = () =>
    [...storage.stored].flatMap(([key, text]) =>
      key.includes("/recordingPoints/") ? JSON.parse(text) : [],
    );
  await trailConsumer.handle([fixAt(47, 8)]);
  expect(keptPoints()).toHaveLength(1);
  // The store's own write fails too; it would be repeated later.
  storage.failures.write.push(new Error("busy"), new Error("busy"));
  await expect(trailConsumer.handle([fixAt(47.01, 8)])).rejects.toThrow("busy");
  // The failed delivery had already committed its point to the store before the write, so the next
  // successful write brings both: three points in all.
  await trailConsumer.handle([fixAt(47.02, 8)]);
  expect(keptPoints()).toHaveLength(3);
});

test("the interval is updated on return to the app if the first point settled in the background", async () => {
  vi.spyOn(console, "info").mockReturnValue();
  setAppState("active");
  useAppStore.setState({ recordingTrailPinId: "hut", recordingOriginProvisional: true });
  const stops = [startLocationService([trailConsumer]), startTrailRecorder()];
  const asked = () => [...phone.running.values()].map(({ timeIntervalMs }) => timeIntervalMs);
  await vi.waitFor(() => expect(asked()).toEqual([1000]));
  setAppState("background");
  // The recorder reacts to this change, but `updateRequest` gives up while the app is in the
  // background. Only the return to the app replaces the request for a fix every 1000 ms with one
  // without a time interval.
  useAppStore.setState({ recordingOriginProvisional: false });
  setAppState("active");
  await vi.waitFor(() => expect(asked()).toEqual([undefined]));
  for (const stop of stops) stop();
});
