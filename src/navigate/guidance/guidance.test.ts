/*
 * Runs the whole guidance on fake sensors and fake timers, and checks the state it publishes and
 * the angles it gives to the arrow. Positions go in through the app store and headings through the
 * fake rotation sensor; results are read from `state` and from `turns`. `begin` starts the loop
 * and keeps its stopper in `stop`, which `afterEach` calls. Settings of the fake phone that matter
 * at the start have to be made before `begin`.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { shallow } from "zustand/shallow";
import { formatDistanceParts } from "@/geo/format";
import { destinationPoint } from "@/geo/geodesy";
import { fromLastKnownFix, fromLiveFix, sharePosition } from "@/location/sharedLocation";
import { distanceReadoutUpdate } from "@/navigate/readouts/distanceReadoutUpdate";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { setAppState } from "@/platform/appState/fake";
import { played } from "@/platform/haptics/fake";
import { device, GRANTED } from "@/platform/location/fake";
import { attitudeFromAngles } from "@/platform/rotation/attitude";
import { answer, rotationSensor } from "@/platform/rotation/fake";
import { useAppStore } from "@/store/appStore";
import { GREEN_LIGHT } from "@/theme/palettes/light";
import { createGuidance } from "./guidance";

const TARGET = { id: "t", name: "Hut", latitude: 47, longitude: 8, category: "x", photoUri: null };
const OPTIONS = { headingIntervalMs: 16, reportRotationAccuracy() {} } as const;

/**
 * Filled by the `turnArrow` callback. Tests empty it to see only the turns after a certain step.
 */
let turns: [angleDeg: number, isFirst: boolean][] = [];
/**
 * Does nothing until the first `begin`, so that `afterEach` can call it in any case.
 */
let stop = () => {};

beforeEach(() => {
  // Positions are stamped with `Date.now()` and their age is measured against it, so the clock
  // must move only when a test moves it.
  vi.useFakeTimers({ now: 1_700_000_000_000 });
  vi.spyOn(console, "warn").mockImplementation(() => {});
  turns = [];
  // The fakes are shared by the tests, which change them, so each test is given a working phone
  // again.
  Object.assign(device, { servicesEnabled: true, permission: GRANTED, answer: GRANTED });
  // Asking the phone for a position fails, so the only positions are those that a test shares
  // itself.
  device.position = () => Promise.reject(new Error("not allowed"));
  rotationSensor.available = true;
  // `true` replaces the state instead of merging into it, which also removes what the last test
  // has left behind.
  useAppStore.setState({ ...useAppStore.getInitialState() }, true);
  useAppStore.setState({ locationPermissionStatus: "granted" });
});
afterEach(() => {
  stop();
  // Holds for each test: once the loop has been stopped, the rotation sensor must have been
  // released.
  expect(rotationSensor.isRunning).toBe(false);
  vi.useRealTimers();
});

function makeGuidance() {
  // Angles are rounded to whole degrees, so that tests can compare them exactly despite the
  // geodesy.
  return createGuidance({
    turnArrow: (angleDeg, isFirst) => turns.push([Math.round(angleDeg), isFirst]),
    pulseSonar() {},
    setCompassNoise() {},
  });
}

/** A fix this far south of the target. */
function fixAt(distanceM: number, timestamp = Date.now(), speed = 0) {
  // From here the target lies due north, so the arrow's angle is minus the heading: facing 90°, it
  // points to -90°.
  const at = destinationPoint(TARGET.latitude, TARGET.longitude, 180, distanceM);
  return { coords: { ...at, accuracy: 5, speed }, timestamp };
}

function stand(distanceM: number, timestamp?: number) {
  // Without a `timestamp`, `fixAt` falls back to its default, the current fake time.
  useAppStore.getState().setSharedUserLocation(fromLiveFix(fixAt(distanceM, timestamp)));
}

/** A moving user's position, 300 m south of the target. */
function travel(speed: number, heading: number) {
  const { coords, timestamp } = fixAt(300);
  const fix = fromLiveFix({ coords: { ...coords, speed, heading }, timestamp });
  useAppStore.getState().setSharedUserLocation(fix);
}

/** Turns the phone. `raisedDeg` is the angle of its top edge: 90 upright, 180 overhead. */
function face(headingDeg: number, raisedDeg = 0) {
  // The heading changes its sign and both angles become radians: facing 90° gives an alpha of
  // -π/2.
  const [alphaRad, betaRad] = [-headingDeg, raisedDeg].map((deg) => (deg * Math.PI) / 180);
  const attitude = attitudeFromAngles(alphaRad!, betaRad!, 0, 0);
  rotationSensor.deliver({ ...attitude, accuracy: 3 });
}

async function begin(guidance = makeGuidance(), target: NavigationTarget = TARGET) {
  // The stopper is stored before the wait, so the loop can be ended even if the wait fails.
  // Advancing by 0 ms lets the asynchronous start finish.
  stop = guidance.runGuidanceLoop(target, OPTIONS);
  await vi.advanceTimersByTimeAsync(0);
  return guidance;
}

test("arrow, words and distance follow each heading and position", async () => {
  const { state } = await begin();
  expect(state.getState()).toMatchObject({ hasLocation: false, compass: "unknown" });
  face(0);
  stand(300);
  expect(state.getState().direction).toEqual({ token: "ahead", clockHour: 12 });
  expect(state.getState().distanceM).toBeCloseTo(300);
  face(90);
  // The effect of a heading is read after a short wait, that of a position at once.
  await vi.advanceTimersByTimeAsync(60);
  expect(state.getState().direction).toEqual({ token: "left", clockHour: 9 });
  stand(80);
  expect(state.getState().distanceM).toBeCloseTo(80);
  expect(turns.filter(([, isFirst]) => isFirst)).toEqual([[0, true]]);
  // The angle is -90 and not 270, because it's unwrapped from the 0 before: the arrow makes a
  // quarter turn to the left instead of three quarters to the right.
  expect(turns.at(-1)).toEqual([-90, false]);
});

test("the time of arrival moves on while the user stands still", async () => {
  const { state } = await begin();
  stand(300);
  const { eta } = state.getState();
  await vi.advanceTimersByTimeAsync(60_000);
  // `shallow` compares the fields, so a new object with the same content wouldn't pass as a
  // change.
  expect(shallow(state.getState().eta, eta)).toBe(false);
});

test("small changes of the heading turn the arrow without changing the state", async () => {
  const { state } = await begin();
  stand(300);
  face(0);
  // The first heading has to settle before the subscription, or its own changes would be counted.
  await vi.advanceTimersByTimeAsync(60);
  const heard = vi.fn();
  state.subscribe(heard);
  turns = [];
  // Sixty headings turn the phone by 6° in all. That's still "ahead" and 12 o'clock, since 354 /
  // 30 is rounded to 12, so subscribers have nothing to hear.
  for (let i = 1; i <= 60; i++) {
    face(i / 10);
    await vi.advanceTimersByTimeAsync(16);
  }
  await vi.advanceTimersByTimeAsync(60);
  expect(heard).not.toHaveBeenCalled();
  // Headings may be skipped on the way, but the last turn has to reach the final angle.
  expect(turns.length).toBeLessThan(20);
  expect(turns.at(-1)).toEqual([-6, false]);
});

test("a restart of the loop keeps the angle of the arrow", async () => {
  const guidance = await begin();
  face(200);
  stand(300);
  await vi.advanceTimersByTimeAsync(60);
  const [[before]] = turns.slice(-1) as [[number, boolean]];
  stop();
  turns = [];
  // The same guidance object is started again with a renamed target, so what it remembers of the
  // arrow has to outlive the loop.
  await begin(guidance, { ...TARGET, name: "Hut 2" });
  await vi.advanceTimersByTimeAsync(1000);
  expect(turns.length).toBeGreaterThan(0);
  // `isFirst` must be false as well, since a first angle is set without animation.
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
  "%s is an error until a new position arrives, even if an older one is known",
  async (_, phone, key) => {
    // Already in the store when the loop starts. It mustn't hide that the phone can't give new
    // positions now.
    stand(300);
    Object.assign(device, phone);
    const { state } = await begin();
    expect(state.getState()).toMatchObject({ hasLocation: false, setupError: { titleKey: key } });
    turns = [];
    face(90);
    await vi.advanceTimersByTimeAsync(60);
    // A position and a heading are both there, yet the arrow has to stay still as long as the
    // error is shown.
    expect(turns).toEqual([]);

    // A new position shows that location works after all. It ends the error, and the arrow then
    // makes its one turn to the heading held since before.
    stand(290);
    expect(state.getState()).toMatchObject({ hasLocation: true, setupError: null });
    expect(turns).toHaveLength(1);
  },
);

test("a target that moves turns the arrow without a restart", async () => {
  const guidance = await begin();
  face(0);
  stand(300);
  // The user is 300 m south of the old place and the new one is 300 m east of it, which gives a
  // distance of 300 × √2 ≈ 424.3 m and a bearing of 45°.
  const east = destinationPoint(TARGET.latitude, TARGET.longitude, 90, 300);
  guidance.moveTarget({ ...TARGET, ...east });
  expect(guidance.state.getState().distanceM).toBeCloseTo(424.3, 0);
  expect(turns.at(-1)).toEqual([45, false]);
  // Still only one first turn: the arrow moves on to the new target from where it was.
  expect(turns.filter(([, isFirst]) => isFirst)).toHaveLength(1);
});

test("switching location off during guidance is an error until a position comes, however rough", async () => {
  const { state } = await begin();
  stand(300);
  const { setLocationUnavailableReason } = useAppStore.getState();
  // The position from before is still in the store; the reason alone has to cause the error.
  setLocationUnavailableReason("servicesDisabled");
  expect(state.getState()).toMatchObject({
    hasLocation: false,
    setupError: { titleKey: "navigate.error.servicesOffTitle" },
  });
  const rough = { latitude: TARGET.latitude, longitude: TARGET.longitude, accuracy: 1500 };
  // Goes through `sharePosition` instead of the store's setter, so this also checks that a
  // position with an error of 1500 m gets through after an outage.
  sharePosition(fromLiveFix({ coords: rough, timestamp: Date.now() }));
  expect(state.getState()).toMatchObject({ hasLocation: true, setupError: null });
});

test("without a position, the guidance waits for the next one or keeps showing the reason", async () => {
  const { setSharedUserLocation, setLocationUnavailableReason } = useAppStore.getState();
  const { state } = await begin();
  stand(300);
  // Losing the position without a reason isn't an error yet. The wait of 15 s begins, and only its
  // end reports one.
  setSharedUserLocation(null);
  expect(state.getState()).toMatchObject({ hasLocation: false, setupError: null });
  await vi.advanceTimersByTimeAsync(15_000);
  expect(state.getState().setupError?.titleKey).toBe("navigate.error.timeoutTitle");
  stand(200);
  expect(state.getState()).toMatchObject({ hasLocation: true, setupError: null });

  // Here the reason is known before the position goes, so it's still shown after the wait instead
  // of the timeout.
  setLocationUnavailableReason("servicesDisabled");
  setSharedUserLocation(null);
  await vi.advanceTimersByTimeAsync(15_000);
  expect(state.getState().setupError?.titleKey).toBe("navigate.error.servicesOffTitle");
});

test("fifteen seconds without a position are an error, which a late position ends", async () => {
  const { state } = await begin();
  // Stops 1 ms short of the limit, so that the next step hits it exactly.
  await vi.advanceTimersByTimeAsync(14_999);
  expect(state.getState().setupError).toBeNull();
  await vi.advanceTimersByTimeAsync(1);
  expect(state.getState().setupError?.titleKey).toBe("navigate.error.timeoutTitle");
  stand(300);
  expect(state.getState().setupError).toBeNull();
});

test("after a lost signal the last distance and arrow stay, with their age and a growing arc", async () => {
  const { state } = await begin();
  face(0);
  // The stamp is wrong on purpose: satellite time may differ from the phone's clock.
  stand(60, 0);
  // The time at which the position came in. `silentSinceMs` has to equal this and not the stamp of
  // 0.
  const lastMs = Date.now();
  // After 14 s the position still counts as current: no arc, no age, no poor signal.
  await vi.advanceTimersByTimeAsync(14_000);
  expect(state.getState()).toMatchObject({ arcHalfAngleDeg: 0, gps: { poorSignal: false } });
  expect(state.getState().silentSinceMs).toBeNull();
  turns = [];
  // Checks at about 36 s and again after more than ten minutes: however long the silence, the last
  // distance stays and isn't replaced by an error.
  for (const silentMs of [22_000, 600_000]) {
    await vi.advanceTimersByTimeAsync(silentMs);
    // The compass still works, so the arrow has to follow the phone even with an old position.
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

  // One new position ends the effects of the silence, but 12 m is still too far for "here".
  stand(12);
  expect(state.getState()).toMatchObject({ isHere: false, isDotMode: false });
  stand(4);
  // At 4 m, less than the fix's own error of 5 m, there's no direction, and a half angle of 90°
  // makes the arc a half circle.
  expect(state.getState()).toMatchObject({
    silentSinceMs: null,
    isHere: true,
    direction: null,
    arcHalfAngleDeg: 90,
  });
  // A user who was here a minute ago may have walked on, so "here" doesn't outlast the signal.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(state.getState()).toMatchObject({ isHere: false, gps: { poorSignal: true } });
});

test.each([
  [30, true],
  [31, false],
])("at a pin with ±%d m: 'You're here' %s; the distance is spoken", async (accuracy, isHere) => {
  // The user stands 4 m away in both cases, so the pin's own error decides: up to 30 m the
  // guidance claims "here", from 31 m on it doesn't.
  const { state } = await begin(makeGuidance(), { ...TARGET, accuracy });
  face(0);
  stand(4);
  const toParts = (metres: number) => formatDistanceParts(metres, "metric", true);
  const readout = distanceReadoutUpdate(state.getState(), toParts, GREEN_LIGHT);
  // Beyond the limit the distance of 4 m is still shown, and the readout doesn't wait for a
  // direction either.
  expect(readout).toMatchObject({ distValue: "4", isHere, awaitsDirection: false });
});

test("the accuracy of a pin doesn't count at the other end of its trail", async () => {
  // The trail leads from the pin, which `begin` places 200 m south, to `TARGET`. The user is 1 m
  // from that end, where the pin's ±45 m, over the limit of the test above, has no say.
  const ends = [fixAt(200).coords, TARGET].map(({ latitude, longitude }) => ({
    latitude,
    longitude,
    t: 0,
    accuracy: 5,
  }));
  const trail = { pinId: "t", points: ends, startedAt: 0, endedAt: 0, intervalM: 3 };
  useAppStore.setState({ trails: { t: trail } });
  useAppStore.getState().setTrailNavDestination("t", "end");
  const { state } = await begin(makeGuidance(), { ...TARGET, ...ends[0], accuracy: 45 });
  stand(1);
  expect(state.getState().isHere).toBe(true);
});

test("time in the background doesn't count as waiting for the first position", async () => {
  const { state } = await begin();
  setAppState("background");
  // Ten minutes are 40 times the limit, so even a small part of them counted would bring the error
  // too early.
  await vi.advanceTimersByTimeAsync(600_000);
  setAppState("active");
  // None of the 15 s had passed before the switch to the background, so the error is due 14 s and
  // one more after the return.
  await vi.advanceTimersByTimeAsync(14_000);
  expect(state.getState().setupError).toBeNull();
  await vi.advanceTimersByTimeAsync(1000);
  expect(state.getState().setupError).not.toBeNull();
});

test("an old position is shown with its age, and its speed doesn't count", async () => {
  // Ten minutes old, with a speed of 25 m/s that says nothing about the user now.
  const lastKnown = fromLastKnownFix(fixAt(300, Date.now() - 600_000, 25));
  useAppStore.getState().setSharedUserLocation(lastKnown);
  const { state } = await begin();
  expect(state.getState()).toMatchObject({
    hasLocation: true,
    silentSinceMs: Date.now() - 600_000,
    gps: { poorSignal: true },
  });
  // Repeated for three positions, so that neither the old speed nor the jump from 300 m to 100 m
  // can show up late as movement.
  for (let second = 0; second < 3; second++) {
    stand(100);
    expect(state.getState()).toMatchObject({ silentSinceMs: null, eta: { speedMps: 0 } });
    await vi.advanceTimersByTimeAsync(1000);
  }
});

test.each([0, 60])("a position ages on when the clock is set back after %d s", async (silentS) => {
  const { state } = await begin();
  stand(100);
  await vi.advanceTimersByTimeAsync(silentS * 1000);
  // The clock goes back an hour, either right after the position or when the silence is already
  // known.
  vi.setSystemTime(Date.now() - 3600_000);
  await vi.advanceTimersByTimeAsync((70 - silentS) * 1000);
  // 70 s have really passed, and the start of the silence is given in terms of the changed clock,
  // so it lies 70 s before the new time.
  expect(state.getState().silentSinceMs).toBe(Date.now() - 70_000);
});

test.each([0, 90, 180])(
  "raised by %d°, the phone shows the target at its left edge",
  async (raisedDeg) => {
    await begin();
    stand(300);
    face(90, raisedDeg);
    await vi.advanceTimersByTimeAsync(60);
    // The first angle has no earlier one to be unwrapped from, so a target on the left gives 270
    // here and not -90.
    expect(turns).toEqual([[270, true]]);
  },
);

test("without a compass there is a distance but no direction", async () => {
  rotationSensor.available = false;
  const { state } = await begin();
  stand(300);
  // "missing" is known as soon as the position is there, without waiting for headings that can't
  // come.
  expect(state.getState()).toMatchObject({ compass: "missing", direction: null });
  stand(90);
  expect(state.getState().distanceM).toBeCloseTo(90);
  expect(turns).toEqual([]);
});

test("a sensor without headings counts as missing until its first one", async () => {
  const { state } = await begin();
  stand(300);
  // The sensor exists but stays silent, and after this time it's treated like a missing one. That
  // isn't final: the first heading makes it "works" again.
  await vi.advanceTimersByTimeAsync(2000);
  expect(state.getState().compass).toBe("missing");
  face(0);
  expect(state.getState().compass).toBe("works");
  await vi.advanceTimersByTimeAsync(60);
  expect(state.getState().direction?.token).toBe("ahead");

  rotationSensor.takeAway();
  // The direction and the arc go at once, rather than freezing at the last heading.
  expect(state.getState()).toMatchObject({
    compass: "missing",
    direction: null,
    arcHalfAngleDeg: 0,
  });
});

test("without a compass the arrow takes the direction of travel, also for stops of 5 s", async () => {
  // Set so that the empty `played` at the end doesn't depend on the default profile.
  useAppStore.setState({ hapticProfile: "standard" });
  const { state } = await begin();
  const second = () => vi.advanceTimersByTimeAsync(1000);
  // The compass works at first and is then lost, so its last heading of 0° must not be used
  // either.
  face(0);
  await second();
  rotationSensor.takeAway();
  // The setting of the compass doesn't apply to a course, which is a true bearing.
  useAppStore.setState({ headingTrim: 20, cachedDeclination: 10 });
  turns = [];
  played.length = 0;
  // The fix reports a heading, but at a speed of 0 that's no course.
  travel(0, 90);
  await second();
  expect(state.getState()).toMatchObject({ compass: "missing", hasHeading: false });

  travel(1.4, 90);
  // The user travels east with the target to the north, hence 270. The trim of 20° and the
  // declination of 10° would have shifted this. It's a first turn, as there was no arrow just
  // before.
  expect(turns).toEqual([[270, true]]);
  // The error of the heading is that of an unreliable compass.
  const travelling = { hasHeading: true, direction: { token: "left" }, arcHalfAngleDeg: 36 };
  expect(state.getState()).toMatchObject(travelling);
  travel(1.4, 0);
  for (let stoppedS = 1; stoppedS <= 5; stoppedS++) {
    await second();
    // Too slow for a course: its heading of 200° must not turn the arrow, which keeps the course
    // of 0° from the last real movement.
    travel(0.1, 200);
    expect(state.getState()).toMatchObject({ ...travelling, direction: { token: "ahead" } });
  }
  await second();
  const standing = { hasHeading: false, direction: null, arcHalfAngleDeg: 0 };
  expect(state.getState()).toMatchObject(standing);

  // Without a newer position, the user may still be walking.
  travel(1.4, 0);
  // The course is held longer here than after a stop: it's there after 10 s and gone after 12 s.
  await vi.advanceTimersByTimeAsync(10_000);
  expect(state.getState().hasHeading).toBe(true);
  await vi.advanceTimersByTimeAsync(2000);
  expect(state.getState()).toMatchObject(standing);
  expect(played).toEqual([]);
});

test("without access to the compass, too, the arrow takes the direction of travel", async () => {
  answer.status = "denied";
  const { state } = await begin();
  // Only the start of the loop needs the denial. It's removed before the checks, so that a failing
  // one can't leave it to later tests.
  delete answer.status;
  travel(1.4, 90);
  expect(state.getState()).toMatchObject({ compass: "denied", hasHeading: true });
  expect(turns).toEqual([[270, true]]);
});

test("a directions route replaces the trail, and its average speed gives the arrival time", async () => {
  // The route has two legs of 300 m, north to the corner and then east to the target, while the
  // straight line leads northeast.
  const corner = destinationPoint(TARGET.latitude, TARGET.longitude, 270, 300);
  const start = destinationPoint(corner.latitude, corner.longitude, 180, 300);
  const points = [start, corner, TARGET].map(({ latitude, longitude }) => ({
    latitude,
    longitude,
    t: 0,
    accuracy: null,
  }));
  const guidance = makeGuidance();
  // The route is set before the loop runs and has to be in force from the first position on.
  guidance.followRoute({ points, averageMps: 6 });
  await begin(guidance);
  useAppStore
    .getState()
    .setSharedUserLocation(
      fromLiveFix({ ...fixAt(0), coords: { ...start, accuracy: 5, speed: 0 } }),
    );
  expect(guidance.state.getState()).toMatchObject({ aimBearingDeg: 0, legAt: "end" });
  expect(guidance.state.getState().distanceM).toBeCloseTo(600, 0);
  // 600 m at the route's 6 m/s take 100 s, although the user stands still: the route's average
  // comes before walking speed.
  expect(guidance.state.getState().eta).toMatchObject({ seconds: expect.closeTo(100, 0) });
  guidance.followRoute(null);
  // Without the route, the aim changes at once to the target itself, at 45°.
  expect(guidance.state.getState().aimBearingDeg).toBeCloseTo(45, 0);
});

test("at the end of a route to a rally member the arrow points to where they are now", async () => {
  // Positive metres lie north of `TARGET`, and negative ones south, where `stand` puts the user.
  const north = (metres: number) => destinationPoint(TARGET.latitude, TARGET.longitude, 0, metres);
  const route = (endM: number) => ({
    points: [-300, endM].map((metres) => ({ ...north(metres), t: 0, accuracy: null })),
    averageMps: null,
  });
  const guidance = makeGuidance();
  guidance.followRoute(route(0));
  // The route ends at `TARGET`, but the member is 400 m further north by now.
  await begin(guidance, { ...TARGET, ...north(400), avatarIcon: "user" });
  const shown = [300, 30, 10, 40].map((distanceM) => {
    stand(distanceM);
    const { legAt, isHere, ...state } = guidance.state.getState();
    return [legAt, Math.round(state.distanceM), isHere];
  });
  // Up to 30 m from the end, the distance left on the route counts. At 10 m the end is reached,
  // and the distance is the straight 10 + 400 m. Going back to 40 m doesn't bring the route back.
  expect(shown).toEqual([
    ["end", 300, false],
    ["end", 30, false],
    [null, 410, false],
    [null, 440, false],
  ]);
  // A new route to the member's present place is followed again, although the last one was
  // finished.
  guidance.followRoute(route(400));
  expect(guidance.state.getState()).toMatchObject({ legAt: "end", direct: false });
  // Direct guidance doesn't make the followed route a new one.
  guidance.setDirect(true);
  stand(500);
  guidance.setDirect(false);
  // The route begins 300 m south of `TARGET`, so a user at 500 m is 200 m off it.
  expect(guidance.state.getState().trail).toMatchObject({ isElsewhere: false, offTrailM: 200 });
});

test("the next visit continues on the same leg of an out-and-back trail", async () => {
  const at = (northM: number) => destinationPoint(TARGET.latitude, TARGET.longitude, 0, northM);
  // Out for 300 m and back on the same line: apart from the turning point, each place lies on both
  // legs, and only the saved index can tell them apart.
  const cornersM = [0, 50, 100, 150, 200, 250, 300, 250, 200, 150, 100, 50, 0];
  const points = cornersM.map((metres) => ({ ...at(metres), t: 0, accuracy: null }));
  const trail = { pinId: "t", points, startedAt: 0, endedAt: 0, intervalM: 3 };
  useAppStore.setState({ trails: { t: trail } });
  useAppStore.getState().setTrailNavDestination("t", "end");
  const saved = vi.fn();
  // Records the index at each change of `trailNav`, to show how often the place is saved.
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
  // At 5 m/s and with 15 s between saves, the user is at 75 m, in segment 1, and then at 150 m,
  // where segment 2 ends.
  expect(saved.mock.calls).toEqual([[1], [2]]);
  endWatch();
  stop();
  const { state } = await begin();
  for (const northM of [210, 220]) {
    walkTo(northM);
    // At 210 m, 390 m of the 600 m are left on the way out. A match on the way back would give
    // only 210 m.
    expect(state.getState().distanceM).toBeCloseTo(600 - northM, 0);
  }
});

test("saving the place on a trail keeps its destination", async () => {
  const points = [180, 90].map((bearingDeg) => ({
    ...destinationPoint(TARGET.latitude, TARGET.longitude, bearingDeg, 200),
    t: 0,
    accuracy: null,
  }));
  const trail = { pinId: "t", points, startedAt: 0, endedAt: 0, intervalM: 3 };
  useAppStore.setState({ trails: { t: trail } });
  await begin();
  stand(100);
  // No destination was set, so the guidance led to the start, and saving the index must not turn
  // that into "end".
  expect(useAppStore.getState().trailNav).toEqual({ t: { lastIndex: 0, destination: "start" } });
});

test("the approach simulator replaces the measured distance and accuracy", async () => {
  useAppStore.setState({ devApproachSim: true });
  const { state, updateArrow, hasReached } = await begin();
  face(0);
  // The real distance is far from the simulated 26 m, so the two can't be confused.
  stand(3000);
  expect(state.getState()).toMatchObject({
    distanceM: 26,
    isDotMode: false,
    // From an error of 10 ft at 26 m, and the error of the heading.
    approach: { sigmaFt: 10, halfAngleDeg: 8 },
  });
  useAppStore.setState({ devApproachSimDistM: 2 });
  // A change of the setting alone isn't enough: `updateArrow` has to be called, as the simulator's
  // panel does in an effect.
  updateArrow();
  expect(state.getState()).toMatchObject({ distanceM: 2, isDotMode: true });
  expect(hasReached()).toBe(true);
  useAppStore.setState({ devApproachSim: false });
  updateArrow();
  expect(state.getState()).toMatchObject({ isDotMode: false, approach: null });
  // The measured position was kept during the simulation, so it counts again without a new fix.
  expect(state.getState().distanceM).toBeCloseTo(3000);
});

test("the simulated budget device has a poor signal and an inaccurate heading", async () => {
  useAppStore.setState({ devSimulateBudgetDevice: true });
  const { state, inspect } = await begin();
  face(0);
  stand(3000);
  await vi.advanceTimersByTimeAsync(1000);
  // The second position comes 1000 ms after the first, which gives the fix interval checked below.
  stand(3000);
  expect(state.getState()).toMatchObject({ gps: { accuracy: 35, poorSignal: true } });
  expect(state.getState().arcHalfAngleDeg).toBeGreaterThanOrEqual(21);
  // The fix reports ±5 m and the sensor level 3; the simulation worsens them to 35 m and level 1.
  expect(inspect()).toMatchObject({
    gpsAccuracy: 35,
    gpsFixIntervalMs: 1000,
    headingSource: "attitude",
    headingAccuracyLevel: 1,
  });
});
