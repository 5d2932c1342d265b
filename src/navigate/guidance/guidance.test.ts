import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { destinationPoint } from "@/geo/geodesy";
import { fromLastKnownFix, fromLiveFix } from "@/location/sharedLocation";
import { setAppState } from "@/platform/appState/fake";
import { device, GRANTED } from "@/platform/location/fake";
import { attitudeFromAngles } from "@/platform/rotation/attitude";
import { rotationSensor } from "@/platform/rotation/fake";
import { useAppStore } from "@/store/appStore";
import { createGuidance } from "./guidance";

const TARGET = { id: "t", name: "Hut", latitude: 47, longitude: 8, category: "x", photoUri: null };
const OPTIONS = { headingIntervalMs: 16, reportRotationAccuracy() {} } as const;

let turns: [angleDeg: number, isFirst: boolean][] = [];
let stop = () => {};

beforeEach(() => {
  vi.useFakeTimers({ now: 1_700_000_000_000 });
  vi.spyOn(console, "warn").mockImplementation(() => {});
  turns = [];
  Object.assign(device, { servicesEnabled: true, permission: GRANTED, answer: GRANTED });
  device.position = () => Promise.reject(new Error("not allowed"));
  rotationSensor.available = true;
  useAppStore.setState({ ...useAppStore.getInitialState() }, true);
  useAppStore.setState({ locationPermissionStatus: "granted" });
});
afterEach(() => {
  stop();
  expect(rotationSensor.isRunning).toBe(false);
  vi.useRealTimers();
});

function makeGuidance() {
  return createGuidance({
    turnArrow: (angleDeg, isFirst) => turns.push([Math.round(angleDeg), isFirst]),
    pulseSonar() {},
    swayCompass() {},
  });
}

/** South of the target. */
function fixAt(distanceM: number, timestamp = Date.now(), speed = 0) {
  const at = destinationPoint(TARGET.latitude, TARGET.longitude, 180, distanceM);
  return { coords: { ...at, accuracy: 5, speed }, timestamp };
}

function stand(distanceM: number, timestamp?: number) {
  useAppStore.getState().setSharedUserLocation(fromLiveFix(fixAt(distanceM, timestamp)));
}

/** `raisedDeg` of the phone's top edge: 90 upright, 180 overhead. */
function face(headingDeg: number, raisedDeg = 0) {
  const [alphaRad, betaRad] = [-headingDeg, raisedDeg].map((deg) => (deg * Math.PI) / 180);
  const attitude = attitudeFromAngles(alphaRad!, betaRad!, 0, 0);
  rotationSensor.deliver({ ...attitude, accuracy: 3 });
}

async function begin(guidance = makeGuidance(), target = TARGET) {
  stop = guidance.runGuidanceLoop(target, OPTIONS);
  await vi.advanceTimersByTimeAsync(0);
  return guidance;
}

test("the arrow follows the phone and each step, and the words with it", async () => {
  const { state } = await begin();
  expect(state.getState()).toMatchObject({ hasLocation: false, compass: "unknown" });
  face(0);
  stand(300);
  expect(state.getState().direction).toEqual({ token: "ahead", clockHour: 12 });
  expect(state.getState().distanceM).toBeCloseTo(300);
  face(90);
  await vi.advanceTimersByTimeAsync(60);
  expect(state.getState().direction).toEqual({ token: "left", clockHour: 9 });
  stand(80);
  expect(state.getState().distanceM).toBeCloseTo(80);
  expect(turns.filter(([, isFirst]) => isFirst)).toEqual([[0, true]]);
  expect(turns.at(-1)).toEqual([-90, false]);
});

test("headings between two readable changes reach nobody, and the last one counts", async () => {
  const { state } = await begin();
  stand(300);
  face(0);
  await vi.advanceTimersByTimeAsync(60);
  const heard = vi.fn();
  state.subscribe(heard);
  turns = [];
  for (let i = 1; i <= 60; i++) {
    face(i / 10);
    await vi.advanceTimersByTimeAsync(16);
  }
  await vi.advanceTimersByTimeAsync(60);
  expect(heard).not.toHaveBeenCalled();
  expect(turns.length).toBeLessThan(20);
  expect(turns.at(-1)).toEqual([-6, false]);
});

test("a target that moves doesn't make the arrow swing", async () => {
  const guidance = await begin();
  face(200);
  stand(300);
  await vi.advanceTimersByTimeAsync(60);
  const [[before]] = turns.slice(-1) as [[number, boolean]];
  stop();
  turns = [];
  await begin(guidance, { ...TARGET, name: "Hut 2" });
  await vi.advanceTimersByTimeAsync(1000);
  expect(turns.length).toBeGreaterThan(0);
  expect(turns.every(([angleDeg, isFirst]) => angleDeg === before && !isFirst)).toBe(true);
});

test.each([
  ["services off", { servicesEnabled: false }, "navigate.error.servicesOffTitle"],
  ["a coarse grant", { permission: { ...GRANTED, coarse: true } }, "navigate.error.coarseTitle"],
  [
    "no grant",
    {
      permission: { ...GRANTED, status: "denied" },
      answer: { ...GRANTED, status: "denied" },
    },
    "navigate.error.deniedTitle",
  ],
])(
  "%s is told although an older position is known, until a new one comes",
  async (_, phone, key) => {
    stand(300);
    Object.assign(device, phone);
    const { state } = await begin();
    expect(state.getState()).toMatchObject({ hasLocation: false, setupError: { titleKey: key } });
    turns = [];
    face(90);
    await vi.advanceTimersByTimeAsync(60);
    expect(turns).toEqual([]);

    stand(290);
    expect(state.getState()).toMatchObject({ hasLocation: true, setupError: null });
    expect(turns).toHaveLength(1);
  },
);

test("the way to somebody who walks on isn't begun anew", async () => {
  const guidance = await begin();
  face(0);
  stand(300);
  const east = destinationPoint(TARGET.latitude, TARGET.longitude, 90, 300);
  guidance.moveTarget({ ...TARGET, ...east });
  expect(guidance.state.getState().distanceM).toBeCloseTo(424.3, 0);
  expect(turns.at(-1)).toEqual([45, false]);
  expect(turns.filter(([, isFirst]) => isFirst)).toHaveLength(1);
});

test("location that is switched off on the way stops the arrow", async () => {
  const { state } = await begin();
  stand(300);
  useAppStore.getState().setLocationUnavailableReason("servicesDisabled");
  expect(state.getState()).toMatchObject({
    hasLocation: false,
    setupError: { titleKey: "navigate.error.servicesOffTitle" },
  });
});

test("fifteen seconds without a position are an error that a late one ends", async () => {
  const { state } = await begin();
  await vi.advanceTimersByTimeAsync(14_999);
  expect(state.getState().setupError).toBeNull();
  await vi.advanceTimersByTimeAsync(1);
  expect(state.getState().setupError?.titleKey).toBe("navigate.error.timeoutTitle");
  stand(300);
  expect(state.getState().setupError).toBeNull();
});

test("a lost signal leaves the last distance and arrow, with their age and their doubt", async () => {
  const { state } = await begin();
  face(0);
  // The clock of the satellites may differ from the phone's.
  stand(60, 0);
  const lastMs = Date.now();
  await vi.advanceTimersByTimeAsync(14_000);
  expect(state.getState()).toMatchObject({ arcHalfAngleDeg: 0, gps: { poorSignal: false } });
  expect(state.getState().silentSinceMs).toBeNull();
  turns = [];
  for (const silentMs of [22_000, 600_000]) {
    await vi.advanceTimersByTimeAsync(silentMs);
    face(90);
    await vi.advanceTimersByTimeAsync(60);
    expect(state.getState()).toMatchObject({
      hasLocation: true,
      setupError: null,
      silentSinceMs: lastMs,
      gps: { poorSignal: true },
      direction: { token: "left" },
    });
    expect(state.getState().distanceM).toBeCloseTo(60);
    expect(state.getState().arcHalfAngleDeg).toBeGreaterThan(20);
  }
  expect(turns.at(-1)).toEqual([-90, false]);

  stand(4);
  expect(state.getState()).toMatchObject({ silentSinceMs: null, isHere: true, direction: null });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(state.getState()).toMatchObject({ isHere: false, gps: { poorSignal: true } });
});

test("time in the background doesn't count as waiting for the first position", async () => {
  const { state } = await begin();
  setAppState("background");
  await vi.advanceTimersByTimeAsync(600_000);
  setAppState("active");
  await vi.advanceTimersByTimeAsync(14_000);
  expect(state.getState().setupError).toBeNull();
  await vi.advanceTimersByTimeAsync(1000);
  expect(state.getState().setupError).not.toBeNull();
});

test("an old position is shown with its age, and its speed doesn't count", async () => {
  const lastKnown = fromLastKnownFix(fixAt(300, Date.now() - 600_000, 25));
  useAppStore.getState().setSharedUserLocation(lastKnown);
  const { state } = await begin();
  expect(state.getState()).toMatchObject({
    hasLocation: true,
    silentSinceMs: Date.now() - 600_000,
    gps: { poorSignal: true },
  });
  for (let second = 0; second < 3; second++) {
    stand(100);
    expect(state.getState()).toMatchObject({ silentSinceMs: null, eta: { speedMps: 0 } });
    await vi.advanceTimersByTimeAsync(1000);
  }
});

test("a clock that is set back doesn't make an old position a new one", async () => {
  const { state } = await begin();
  stand(100);
  vi.setSystemTime(Date.now() - 3600_000);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(state.getState().silentSinceMs).not.toBeNull();
});

test.each([0, 90, 180])(
  "raised by %d°, the phone shows the target at its left edge",
  async (raisedDeg) => {
    await begin();
    stand(300);
    face(90, raisedDeg);
    await vi.advanceTimersByTimeAsync(60);
    expect(turns).toEqual([[270, true]]);
  },
);

test("without a compass the distance goes on and no word claims a direction", async () => {
  rotationSensor.available = false;
  const { state } = await begin();
  stand(300);
  expect(state.getState()).toMatchObject({ compass: "missing", direction: null });
  stand(90);
  expect(state.getState().distanceM).toBeCloseTo(90);
  expect(turns).toEqual([]);
});

test("a sensor that stays silent is none, until it speaks", async () => {
  const { state } = await begin();
  stand(300);
  await vi.advanceTimersByTimeAsync(2000);
  expect(state.getState().compass).toBe("missing");
  face(0);
  expect(state.getState().compass).toBe("works");
  await vi.advanceTimersByTimeAsync(60);
  expect(state.getState().direction?.token).toBe("ahead");

  rotationSensor.takeAway();
  expect(state.getState()).toMatchObject({ compass: "missing", direction: null });
});

test("a route leads along its bend, whatever trail the target has, and at its own pace", async () => {
  const corner = destinationPoint(TARGET.latitude, TARGET.longitude, 270, 300);
  const start = destinationPoint(corner.latitude, corner.longitude, 180, 300);
  const points = [start, corner, TARGET].map(({ latitude, longitude }) => ({
    latitude,
    longitude,
    t: 0,
    accuracy: null,
  }));
  const guidance = makeGuidance();
  guidance.followRoute({ points, averageMps: 6 });
  await begin(guidance);
  useAppStore
    .getState()
    .setSharedUserLocation(
      fromLiveFix({ ...fixAt(0), coords: { ...start, accuracy: 5, speed: 0 } }),
    );
  expect(guidance.state.getState()).toMatchObject({ aimBearingDeg: 0, legAt: "end" });
  expect(guidance.state.getState().distanceM).toBeCloseTo(600, 0);
  expect(guidance.state.getState().eta).toMatchObject({ seconds: expect.closeTo(100, 0) });
  guidance.followRoute(null);
  expect(guidance.state.getState().aimBearingDeg).toBeCloseTo(45, 0);
});

test("the next visit goes on from the same leg of a trail that leads out and back", async () => {
  const at = (northM: number) => destinationPoint(TARGET.latitude, TARGET.longitude, 0, northM);
  const cornersM = [0, 50, 100, 150, 200, 250, 300, 250, 200, 150, 100, 50, 0];
  const points = cornersM.map((metres) => ({ ...at(metres), t: 0, accuracy: null }));
  const trail = { pinId: "t", points, startedAt: 0, endedAt: 0, intervalM: 3 };
  useAppStore.setState({ trails: { t: trail } });
  useAppStore.getState().setTrailNavDestination("t", "end");
  const saved = vi.fn();
  const endWatch = useAppStore.subscribe(({ trailNav }, before) => {
    if (trailNav !== before.trailNav) saved(trailNav["t"]?.lastIndex);
  });
  const walkTo = (metres: number) =>
    useAppStore
      .getState()
      .setSharedUserLocation(
        fromLiveFix({ ...fixAt(0), coords: { ...at(metres), accuracy: 5, speed: 0 } }),
      );

  await begin();
  for (let second = 0; second <= 40; second++) {
    walkTo(5 * second);
    await vi.advanceTimersByTimeAsync(1000);
  }
  expect(saved.mock.calls).toEqual([[1], [2]]);
  endWatch();
  stop();
  const { state } = await begin();
  for (const northM of [210, 220]) {
    walkTo(northM);
    expect(state.getState().distanceM).toBeCloseTo(600 - northM, 0);
  }
});

test("saving the place on a trail keeps the end to which its user goes", async () => {
  const points = [180, 90].map((bearingDeg) => ({
    ...destinationPoint(TARGET.latitude, TARGET.longitude, bearingDeg, 200),
    t: 0,
    accuracy: null,
  }));
  const trail = { pinId: "t", points, startedAt: 0, endedAt: 0, intervalM: 3 };
  useAppStore.setState({ trails: { t: trail } });
  await begin();
  stand(100);
  expect(useAppStore.getState().trailNav).toEqual({ t: { lastIndex: 0, destination: "start" } });
});

test("a simulated approach stands in for what is measured, down to the dot", async () => {
  useAppStore.setState({ devApproachSim: true });
  const { state, updateArrow, hasReached } = await begin();
  face(0);
  stand(3000);
  expect(state.getState()).toMatchObject({
    distanceM: 26,
    isDotMode: false,
    // 10 ft at 26 m, and the heading's own error.
    approach: { sigmaFt: 10, halfAngleDeg: 8 },
  });
  useAppStore.setState({ devApproachSimDistM: 2 });
  updateArrow();
  expect(state.getState()).toMatchObject({ distanceM: 2, isDotMode: true });
  expect(hasReached()).toBe(true);
  useAppStore.setState({ devApproachSim: false });
  updateArrow();
  expect(state.getState()).toMatchObject({ isDotMode: false, approach: null });
  expect(state.getState().distanceM).toBeCloseTo(3000);
});

test("on a simulated cheap phone the signal is never good, nor the heading", async () => {
  useAppStore.setState({ devSimulateBudgetDevice: true });
  const { state, inspect } = await begin();
  face(0);
  stand(3000);
  await vi.advanceTimersByTimeAsync(1000);
  stand(3000);
  expect(state.getState()).toMatchObject({ gps: { accuracy: 35, poorSignal: true } });
  expect(state.getState().arcHalfAngleDeg).toBeGreaterThanOrEqual(21);
  expect(inspect()).toMatchObject({
    gpsAccuracy: 35,
    gpsFixIntervalMs: 1000,
    headingSource: "attitude",
    headingAccuracyLevel: 1,
  });
});
