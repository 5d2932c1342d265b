/*
 * Runs the path from a delivered fix to the stored position against a test cloud, with Bob's phone
 * as a member of Ann's rally. Time stands still unless a test moves `now`, so a typical test
 * delivers a fix, moves the clock and delivers again. Results are read from the cloud, the publish
 * log and the app's store. Leaving a rally goes on after a delivery has returned, which is why
 * those checks poll with `vi.waitFor`.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { cloudWithPhone } from "@/account/testCloud";
import { destinationPoint } from "@/geo/geodesy";
import type { LocationFix } from "@/platform/location/types";
import { newRallyId, resolveRallyProfile } from "@/rules/rally";

const { net, start: startApp, noNetwork, storedAt, writeAs } = cloudWithPhone();
let rallyId = "";
const MINUTE_MS = 60_000;
let now = 0;

beforeEach(() => {
  // A new id keeps the records of each test under paths of their own.
  rallyId = newRallyId();
  now = Date.now();
  // Reads `now` at each call, so `now += …` moves the app's clock at once but fires no timer.
  vi.spyOn(Date, "now").mockImplementation(() => now);
});

/** Bob's phone with the app in the background; he is in Ann's rally. */
async function start() {
  const phone = await startApp();
  phone.setAppState("background");
  const { uid } = await phone.signIn("bob");
  const { setActiveRally } = phone.useAppStore.getState();
  const rally = {
    id: rallyId,
    role: "member" as const,
    name: "Ann's",
    expiresAt: now + 60 * MINUTE_MS,
  };
  const meta = { owner: "ann", name: rally.name, createdAt: now, expiresAt: rally.expiresAt };
  writeAs("ann", `rallies/${rallyId}/meta`, meta);
  writeAs("ann", `rallies/${rallyId}/members/ann`, { name: "Ann" });
  // Bob's publishes depend on this record: the tests that delete it see him refused.
  writeAs(uid, `rallies/${rallyId}/members/${uid}`, { name: "Bob" });
  setActiveRally(rally);
  const { handleRallyLocations } = await import("./handleRallyLocations");
  const { loadRallyPublishLog } = await import("./publishLog");
  // A degree of latitude is about 111 km, so a fix at a new latitude counts as a move and `waitMs`
  // lets it through at once. If it is still held, its accuracy is the reason. The latitude also
  // identifies the fix in the cloud and in the log.
  const deliver = (latitude: number, accuracy = 5, ageMs = 0) => {
    const coords = { latitude, longitude: 8, accuracy };
    const fix: LocationFix = { coords, timestamp: now - ageMs };
    return handleRallyLocations([fix]);
  };
  const shared = () =>
    (storedAt(`rallies/${rallyId}/positions/${uid}`) as { lat: number } | null)?.lat;
  const active = () => phone.useAppStore.getState().activeRally;
  return { ...phone, uid, deliver, shared, active, loadRallyPublishLog };
}

// The first wait runs from the first delivery: 14 s is too early, 14 + 1 = 15 s is enough. Later
// ones run from the last publish: 5 minutes are too early, 5 + 1 = 6 are enough.
test("a coarse fix waits for a better one: the first for 15 s, later ones for 6 minutes", async () => {
  const { deliver, shared, loadRallyPublishLog } = await start();
  await deliver(45, 80);
  now += 14_000;
  await deliver(45, 80);
  expect(shared()).toBeUndefined();
  now += 1000;
  await deliver(46, 80);
  expect(shared()).toBe(46);
  now += 5 * MINUTE_MS;
  await deliver(47, 80);
  expect(shared()).toBe(46);
  now += MINUTE_MS;
  await deliver(48, 80);
  expect(shared()).toBe(48);
  // A held fix doesn't count as a publish: a good one follows at once.
  now += 4 * MINUTE_MS;
  await deliver(49, 80);
  await deliver(50);
  expect(shared()).toBe(50);
  // Newest first. The held fixes 45, 47 and 49 leave no entry.
  expect((await loadRallyPublishLog()).map(({ lat, status }) => [lat, status])).toEqual([
    [50, "ok"],
    [48, "ok"],
    [46, "ok"],
  ]);
});

test("after a coarse or old fix, the position of the open app is sent until it is published", async () => {
  const { deliver, shared, setAppState, useAppStore } = await start();
  const { fromLiveFix } = await import("@/location/sharedLocation");
  const { startWatchdog } = await import("./publisher/watchdog");
  setAppState("active");
  // Comes before `startWatchdog`, so that its interval is a fake one which `tick` can move. `Date`
  // isn't listed, so the app goes on reading `now`.
  vi.useFakeTimers({ toFake: ["setInterval", "clearInterval"] });
  const stop = startWatchdog();
  const locate = (latitude: number) => {
    const fix = { coords: { latitude, longitude: 8, accuracy: 5 }, timestamp: now };
    useAppStore.getState().setSharedUserLocation(fromLiveFix(fix));
  };
  const tick = () => vi.advanceTimersByTime(10_000);
  await deliver(46, 1500);
  locate(47);
  // This makes 47 already 20 s old at the tick, and it gets no entry: the first one expected below
  // is 48.
  now += 20_000;
  tick();
  const { loadRallyPublishLog } = await import("./publishLog");
  const sent = async () => (await loadRallyPublishLog()).map(({ lat, status }) => [lat, status]);
  net.onRequest = noNetwork;
  locate(48);
  tick();
  await vi.waitFor(async () => expect(await sent()).toEqual([[48, "failed"]]));
  net.onRequest = () => {};
  now += 10_000;
  locate(49);
  tick();
  await vi.waitFor(async () => expect((await sent())[0]).toEqual([49, "ok"]));
  now += 10_000;
  locate(50);
  tick();
  // Once 49 has been published the watchdog rests, so 50 adds nothing to the entries of 48 and 49.
  expect(await sent()).toHaveLength(2);

  // A page that was hidden for some minutes first delivers its last position.
  now += 5 * MINUTE_MS;
  // The fix is due and goes out, but it is a minute old, so the watchdog still sends 52 after it.
  await deliver(51, 5, MINUTE_MS);
  expect(shared()).toBe(51);
  locate(52);
  tick();
  await vi.waitFor(async () => expect((await sent())[0]).toEqual([52, "ok"]));
  expect(shared()).toBe(52);
  // Stops while the timers are still fake, because the interval belongs to them.
  stop();
  vi.useRealTimers();
});

test("after the rally's end a phone in the background publishes nothing and removes its position", async () => {
  const { deliver, shared, active } = await start();
  await deliver(46);
  expect(shared()).toBe(46);
  // The host can't prolong it.
  const { applyMeta } = await import("./rallyEnd");
  // The phone keeps the end at 60 minutes that it joined with, so 61 minutes are past it in spite
  // of the 120 given here.
  applyMeta(rallyId, { owner: "ann", name: "Ann's", expiresAt: now + 120 * MINUTE_MS });
  now += 61 * MINUTE_MS;
  await deliver(47);
  expect(active()).toBeNull();
  await vi.waitFor(() => expect(shared()).toBeUndefined());
});

test("if the host ends the rally early, the next position is refused and the phone leaves", async () => {
  const { deliver, shared, active, useAppStore } = await start();
  await deliver(46);
  // Only the cloud's record changes. The phone still expects the rally to last an hour and learns
  // of the end by the refusal.
  writeAs("ann", `rallies/${rallyId}/meta/expiresAt`, now - 1);
  now += 5 * MINUTE_MS;
  await deliver(47);
  await vi.waitFor(() => expect(active()).toBeNull());
  await vi.waitFor(() => expect(shared()).toBeUndefined());
  expect(useAppStore.getState().rallySharingOutage).toBeNull();
});

test("a removed member leaves at the next publish, but not because of a network failure", async () => {
  const { uid, deliver, shared, active, loadRallyPublishLog } = await start();
  await deliver(46);
  now += 5 * MINUTE_MS;
  net.onRequest = noNetwork;
  await deliver(47);
  expect(await loadRallyPublishLog()).toMatchObject([
    { lat: 47, status: "failed", transport: "rest", reason: "network" },
    { lat: 46, status: "ok" },
  ]);
  // A request that failed on the network says nothing about membership, so the rally stays active.
  expect(active()?.id).toBe(rallyId);
  net.onRequest = () => {};
  writeAs(uid, `rallies/${rallyId}/members/${uid}`, null);
  now += 5 * MINUTE_MS;
  await deliver(48);
  await vi.waitFor(() => expect(active()).toBeNull());
  await vi.waitFor(() => expect(shared()).toBeUndefined());
});

// The phone expects the end after 60 minutes. A refusal 30 s before that is taken for the end of
// the rally; one after half the time makes the member leave without that message.
test.each([
  [30, false],
  [59.5, true],
])(
  "a member who is refused after %s of 60 minutes is told that the rally has ended: %s",
  async (minutes, isTold) => {
    const { uid, deliver, active, useAppStore } = await start();
    writeAs(uid, `rallies/${rallyId}/members/${uid}`, null);
    now += minutes * MINUTE_MS;
    await deliver(46);
    await vi.waitFor(() => expect(active()).toBeNull());
    expect(useAppStore.getState().hasRallyEnded).toBe(isTold);
  },
);

test("without a current fix the last known one is published, and the log says so", async () => {
  const { shared } = await start();
  const { device, fixAt, LocationAccuracy } = await import("@/platform/location/fake");
  const { publishImmediateFix } = await import("./immediateFix");
  device.lastKnown = async () => ({ ...fixAt(46, 8), timestamp: now - MINUTE_MS });
  device.position = () => Promise.reject(new Error("unavailable"));
  const publish = () =>
    publishImmediateFix("wake", LocationAccuracy.balanced, LocationAccuracy.high);
  expect(await publish()).toBe("last-known published, no fresh fix");
  expect(shared()).toBe(46);
  // The last known fix has the timestamp of the one just published, so it isn't new and the text
  // doesn't mention it.
  expect(await publish()).toBe("no fix");
  // Both accuracies now yield the same ± 80 m, so the fallback is held back like the first fix.
  device.position = async () => fixAt(47, 8, 80);
  expect(await publish()).toBe("coarse ±80m, then fallback fix held back · ±80m");
});

test("a slow request doesn't replace a newer position; nothing is sent after leaving", async () => {
  const { deliver, shared, loadRallyPublishLog, useAppStore } = await start();
  const { publishRallyPosition } = await import("./publish");
  // Calls the publisher directly, because `waitMs` would hold back fixes that follow each other so
  // closely.
  const publish = (latitude: number, fixedAt = now) =>
    publishRallyPosition({ latitude, longitude: 8 }, fixedAt);
  const { fetch } = globalThis;
  const late = Promise.withResolvers<void>();
  // Holds back the writes only, so that 46 is still under way when the other three arrive.
  vi.stubGlobal("fetch", async (address: string, options: RequestInit) => {
    if (options.method === "PUT") await late.promise;
    return fetch(address, options);
  });
  const first = publish(46);
  now += 1000;
  // 45 was fixed 500 ms after 46 but 500 ms before 47 and 48. It is therefore outdated on arrival:
  // it returns false and gets no entry. 47 is replaced by 48 while both wait for 46.
  const others = [publish(47), publish(48), publish(45, now - 500)];
  late.resolve();
  await Promise.all([first, ...others]);
  vi.stubGlobal("fetch", fetch);
  expect(shared()).toBe(48);
  expect(await others[2]).toBe(false);
  expect((await loadRallyPublishLog()).map(({ lat, reason }) => [lat, reason])).toEqual([
    [48, undefined],
    [47, "superseded"],
    [46, undefined],
  ]);
  // Publishing goes on after the clock was set back.
  now -= 60 * MINUTE_MS;
  await deliver(49);
  expect(shared()).toBe(49);

  // 50 starts before the rally is left and may still arrive, so the check concerns only 51, which
  // starts afterwards.
  const leaving = publish(50);
  useAppStore.getState().clearActiveRally();
  await publish(51);
  await leaving;
  expect(shared()).not.toBe(51);
});

const FROM = { latitude: 46.56, longitude: 7.89 };

// The due times are 0.8 × 300 s = 240 s in normal mode and 0.8 × 10 s = 8 s in a boost. A move of
// 150 m ends the wait at ± 20 m, but not at ± 80 m, where 2 × 80 = 160 m are needed. In a boost
// even 500 m don't shorten the last second.
test.each([
  ["normal", 200, 50, 5, 40],
  ["normal", 200, 150, 20, 0],
  ["normal", 200, 150, 80, 40],
  ["normal", 241, 0, 5, 0],
  ["boost", 7, 500, 5, 1],
  ["boost", 8, 0, 5, 0],
] as const)(
  "%s mode, %i s and %i m after the last publish (± %i m): the next one is due in %i s",
  async (mode, elapsedS, movedM, accuracyM, waitS) => {
    const { waitMs } = await import("./handleRallyLocations");
    const waiting = waitMs({
      profile: resolveRallyProfile(mode),
      elapsedMs: elapsedS * 1000,
      from: FROM,
      to: destinationPoint(FROM.latitude, FROM.longitude, 90, movedM),
      accuracyM,
    });
    expect(waiting).toBe(waitS * 1000);
  },
);
