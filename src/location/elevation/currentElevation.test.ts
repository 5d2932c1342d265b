/*
 * Runs the follower on fake time with the real store, a fake barometer and the local elevation
 * service behind a stubbed fetch. Reported altitudes collect in a shared list, and the store's
 * anchor shows what a lookup calibrated. The tests move the clock to trigger the follower's checks
 * and ticks. Setup clears the anchor and any simulation, and each test must stop its followers,
 * since a running one would go on reporting.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { barometerSensor } from "@/platform/barometer/fake";
import { computeReferencePressure } from "@/sensors/atmosphere";
import { subscribeBarometer } from "@/sensors/barometer";
import { useAppStore } from "@/store/appStore";
import { elevation as localService } from "../../../services/elevation";
import { type CurrentElevation, followElevation, settledElevation } from "./currentElevation";

const HOUR_MS = 3_600_000;
const PLACE = { latitude: 47, longitude: 10 };
let today = 0;
let releaseBarometer = () => {};
/**
 * Everything the follower reported, in order. A null entry means that it took the altitude off the
 * display; an empty list means that it never reported.
 */
let shown: (CurrentElevation | null)[] = [];
const request = vi.fn<(url: string) => Promise<Response>>();

beforeEach(async () => {
  // Each test on a later day: the sensor's last sample is long past.
  vi.useFakeTimers({ now: (today += 24 * HOUR_MS) });
  vi.stubGlobal("fetch", request);
  // The local service answers in this process. Single tests replace this answer to simulate a lost
  // connection.
  request.mockReset().mockImplementation(async (url) => localService(new Request(url))!);
  shown = [];
  useAppStore.setState({ elevationAnchor: null, stagedFields: null });
  releaseBarometer = subscribeBarometer();
  await vi.advanceTimersByTimeAsync(0);
});
afterEach(() => {
  releaseBarometer();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * An anchor of the given age at which 980 hPa corresponds to the given altitude. A pressure of 975
 * hPa then gives about 43 m more: 293 m instead of 250 m.
 */
function anchor(ageMs: number, altitudeMsl = 250) {
  const capturedAt = Date.now() - ageMs;
  const p0Hpa = computeReferencePressure(980, altitudeMsl);
  return { p0Hpa, capturedAt, lat: PLACE.latitude, lng: PLACE.longitude, altitudeMsl };
}

test("a lookup gives the altitude and calibrates the barometer; it is not repeated soon", async () => {
  barometerSensor.deliver({ pressure: 900 });
  const stop = followElevation(PLACE, { last: null }, (elevation) => shown.push(elevation));
  await vi.advanceTimersByTimeAsync(0);
  const { altitudeMsl } = shown[0]!;
  expect(shown).toEqual([{ altitudeMsl, source: "api", isStale: false }]);
  expect(useAppStore.getState().elevationAnchor).toMatchObject({
    altitudeMsl,
    p0Hpa: computeReferencePressure(900, altitudeMsl),
  });
  // The checks at 60, 120, 180 and 240 s all find a lookup that is younger than the 300 s limit,
  // at the same place.
  await vi.advanceTimersByTimeAsync(240_000);
  expect(request).toHaveBeenCalledTimes(1);
  // Compared, since the cloud client of an earlier test file may have started a timer.
  const timers = vi.getTimerCount();
  stop();
  // The two timers are the check for a due lookup and the barometer tick.
  expect(vi.getTimerCount()).toBe(timers - 2);
});

test("an overdue lookup waits for a new position", async () => {
  const locate = () =>
    useAppStore.setState({
      sharedUserLocation: { ...PLACE, accuracy: 5, speed: 0, timestamp: Date.now() },
    });
  locate();
  const stop = followElevation(PLACE, { last: null }, () => {});
  // The lookup is overdue after 5 minutes, but by then the position is outdated, and the user may
  // be elsewhere. The time ends 10 s before a check, which comes every 60 s, so the new position
  // is still fresh at that check.
  await vi.advanceTimersByTimeAsync(2 * HOUR_MS + 50_000);
  expect(request).toHaveBeenCalledTimes(1);
  locate();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(request).toHaveBeenCalledTimes(2);
  stop();
});

// An anchor counts as stale after one hour and isn't used at all after 24 hours.
test.each([
  [2 * HOUR_MS, { source: "barometer", isStale: true }],
  [HOUR_MS / 2, { source: "barometer", isStale: false }],
  [25 * HOUR_MS, null],
])("offline, with an altitude looked up %s ms ago", async (ageMs, expected) => {
  request.mockRejectedValue(new TypeError("offline"));
  useAppStore.setState({ elevationAnchor: anchor(ageMs) });
  barometerSensor.deliver({ pressure: 975 });
  // Stopping at once leaves only the report that is made synchronously at the start, before the
  // lookup can fail.
  followElevation({ latitude: 1, longitude: 1 }, { last: null }, (e) => shown.push(e))();
  expect(shown).toEqual(expected ? [{ ...expected, altitudeMsl: expect.closeTo(293, 0) }] : []);
});

test("offline, the altitude disappears when the barometer's reference is a day old", async () => {
  request.mockRejectedValue(new TypeError("offline"));
  useAppStore.setState({ elevationAnchor: anchor(23 * HOUR_MS) });
  const measure = () => barometerSensor.deliver({ pressure: 975 });
  measure();
  // A reading counts for 5 s only. Delivering one each second keeps the pressure usable, so that
  // the anchor's age alone makes the altitude disappear.
  const sensor = setInterval(measure, 1000);
  const stop = followElevation({ latitude: 1, longitude: 1 }, { last: null }, (e) => shown.push(e));
  await vi.advanceTimersByTimeAsync(60_000);
  expect(shown.at(-1)).toMatchObject({ source: "barometer", isStale: true });
  // The anchor is now just over 25 hours old. A failed lookup clears the display, and no
  // barometric altitude can follow.
  await vi.advanceTimersByTimeAsync(2 * HOUR_MS);
  expect(shown.at(-1)).toBeNull();
  stop();
  clearInterval(sensor);
});

// A degree of latitude is about 111 km, so 0.003 degrees are about 334 m, beyond the limit of 200
// m, and 0.001 degrees are about 111 m, within it.
test("a failed lookup removes an altitude that was looked up more than 200 m away", async () => {
  // Shared by all visits, as the caller does for a moving user. Each visit has its own follower,
  // which knows earlier lookups only through this object.
  const memory = { last: null };
  async function visit(northDeg: number) {
    const place = { ...PLACE, latitude: PLACE.latitude + northDeg };
    const stop = followElevation(place, memory, (elevation) => shown.push(elevation));
    await vi.advanceTimersByTimeAsync(0);
    stop();
    return shown.at(-1);
  }
  const offline = async () => Promise.reject(new TypeError("offline"));
  expect(await visit(0)).toMatchObject({ source: "api" });
  request.mockImplementationOnce(offline);
  expect(await visit(0.003)).toBeNull();
  // The failure has also cleared the last lookup, so this visit asks again.
  const nearby = await visit(0.001);
  expect(nearby).toMatchObject({ source: "api" });
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  request.mockImplementationOnce(offline);
  // The same object as before: nothing was reported after it, neither null nor another altitude.
  expect(await visit(0)).toBe(nearby);
});

test("a drive asks every five minutes at most while nobody sees the altitude", async () => {
  let isSeen = true;
  let stop = () => {};
  let latitude = 50;
  const memory = { last: null };
  // Starts a new follower every 10 s, about 334 m further on, so a lookup is due at each step. No
  // follower lives long enough for its own 60 s check.
  async function drive(seconds: number) {
    for (let second = 0; second < seconds; second += 10) {
      stop();
      const place = { latitude: (latitude += 0.003), longitude: 10 };
      stop = followElevation(
        place,
        memory,
        (elevation) => shown.push(elevation),
        () => isSeen,
      );
      await vi.advanceTimersByTimeAsync(10_000);
    }
    return request.mock.calls.length;
  }
  // While the altitude is seen, the interval doesn't apply: lookups start at 0, 10 and 20 s.
  expect(await drive(30)).toBe(3);
  isSeen = false;
  // A failed lookup isn't repeated earlier, either.
  request.mockRejectedValueOnce(new TypeError("refused"));
  // The last lookup started at 20 s, so the next ones start at 320, 620 and 920 s. The first of
  // them fails, but its start time counts as well.
  expect(await drive(920)).toBe(6);
  isSeen = true;
  // The step at 940 s postponed its lookup. The next barometer tick, 2 s after that follower's
  // last one, notices that the altitude is seen again and makes up for it.
  await vi.advanceTimersByTimeAsync(2000);
  expect(request).toHaveBeenCalledTimes(7);
  stop();
});

test("the air pressure is not used at a simulated position", async () => {
  const real = anchor(0);
  useAppStore.setState({ elevationAnchor: real, stagedFields: {} });
  barometerSensor.deliver({ pressure: 900 });
  const stop = followElevation({ latitude: 48, longitude: 11 }, { last: null }, (e) =>
    shown.push(e),
  );
  // Long enough for two barometer ticks, which would report an altitude if they used the anchor.
  await vi.advanceTimersByTimeAsync(4000);
  stop();
  expect(shown).toEqual([expect.objectContaining({ source: "api" })]);
  expect(useAppStore.getState().elevationAnchor).toBe(real);
});

test("the pressure at an earlier place is not used for a new one", async () => {
  barometerSensor.deliver({ pressure: 700 });
  // The reading of 700 hPa is now far older than 5 s, so the fresh anchor alone gives no
  // barometric altitude.
  await vi.advanceTimersByTimeAsync(HOUR_MS);
  useAppStore.setState({ elevationAnchor: anchor(0) });
  const stop = followElevation(PLACE, { last: null }, (elevation) => shown.push(elevation));
  await vi.advanceTimersByTimeAsync(100);
  // The lookup has already been answered and waits for a reading. Calibrating with 700 hPa would
  // give a wrong reference for this place.
  barometerSensor.deliver({ pressure: 900 });
  await vi.advanceTimersByTimeAsync(0);
  stop();
  expect(shown).toEqual([expect.objectContaining({ source: "api" })]);
  const expectedHpa = computeReferencePressure(900, shown[0]!.altitudeMsl);
  expect(useAppStore.getState().elevationAnchor?.p0Hpa).toBeCloseTo(expectedHpa, 6);
});

test("a response for an earlier place is ignored", async () => {
  barometerSensor.deliver({ pressure: 900 });
  // Stopped while the request is under way. The answer may still arrive, but must change neither
  // the display nor the anchor.
  followElevation({ latitude: 46, longitude: 9 }, { last: null }, (e) => shown.push(e))();
  await vi.advanceTimersByTimeAsync(1000);
  expect([shown, useAppStore.getState().elevationAnchor]).toEqual([[], null]);
});

// Differences up to 3 m count as weather: 252 m falls back to the known 250 m, while 254 m is kept
// as measured. The stale mark stays in both cases.
test.each([
  [252, { altitudeMsl: 250, source: "api" }],
  [254, { altitudeMsl: 254, source: "barometer" }],
])("a barometric altitude of %s m at a place known to be 250 m high", (altitudeMsl, expected) => {
  const measured = { altitudeMsl, source: "barometer", isStale: true } as const;
  expect(settledElevation(measured, anchor(0))).toEqual({ ...expected, isStale: true });
});
