/*
 * Runs the global watcher against the real store and a fake device. A test sets the device's
 * permission, services or last known position, calls `start`, and then changes the store, the app
 * state or the time. It checks the options of the one open watch and what the store says about the
 * permission, the lock and the position. Device, app state and store are set anew before each
 * test, because they are shared by the whole module.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { setAppState } from "@/platform/appState/fake";
import { device, fixAt, GRANTED } from "@/platform/location/fake";
import { LocationAccuracy } from "@/platform/location/types";
import { useAppStore } from "@/store/appStore";
import { startGlobalLocationWatcher } from "./watcher";

let stop = () => {};
/**
 * Keeps warnings out of the output and lets a test count them.
 */
const warn = vi.spyOn(console, "warn").mockImplementation(() => {});

beforeEach(() => {
  vi.useFakeTimers();
  warn.mockClear();
  setAppState("active");
  Object.assign(device, { permission: GRANTED, answer: GRANTED, requests: 0 });
  device.lastKnown = async () => null;
  // `true` replaces the whole state, so that nothing set by an earlier test is left.
  useAppStore.setState({ ...useAppStore.getInitialState(), unitSystem: "metric" }, true);
  useAppStore.setState({ hasCompletedOnboarding: true });
});
afterEach(() => {
  stop();
  // Stopping has to close the watch at once, without waiting for a promise.
  expect(device.watches).toEqual([]);
  vi.useRealTimers();
});

async function start() {
  stop = startGlobalLocationWatcher();
  // Advancing by 0 ms lets the pending promises of the start settle.
  await vi.advanceTimersByTimeAsync(0);
}

const state = () => useAppStore.getState();
/** Options of the only open watch. */
function watched() {
  // This also fails if a restart leaves the earlier watch open beside the new one.
  expect(device.watches).toHaveLength(1);
  return device.watches[0]!.options;
}

test("the permission is requested once, after onboarding; the watch runs in the foreground only", async () => {
  device.permission = { status: "undetermined", canAskAgain: true, coarse: null };
  useAppStore.setState({ hasCompletedOnboarding: false });
  await start();
  expect([device.requests, device.watches.length]).toEqual([0, 0]);

  useAppStore.setState({ hasCompletedOnboarding: true });
  await vi.advanceTimersByTimeAsync(0);
  expect(device.requests).toBe(1);
  expect(watched()).toMatchObject({ timeIntervalMs: 15_000 });

  setAppState("background");
  // The watch closes within the app-state event itself; no time passes before this check.
  expect(device.watches).toEqual([]);
  setAppState("active");
  await vi.advanceTimersByTimeAsync(0);
  expect(device.requests).toBe(1);
  watched();

  setAppState("background");
  device.permission = { status: "denied", canAskAgain: false, coarse: null };
  device.position = () => Promise.reject(new Error("unauthorised"));
  setAppState("active");
  await vi.advanceTimersByTimeAsync(0);
  expect(device.watches).toEqual([]);
  expect(state()).toMatchObject({
    locationPermissionStatus: "denied",
    locationUnavailableReason: "denied",
    locationLockFailed: false,
  });

  // The user allows it in the browser's own settings.
  device.permission = GRANTED;
  for (const tell of device.permissionListeners) tell();
  await vi.advanceTimersByTimeAsync(0);
  watched();
  // The new grant was found by a check. A further request would make this 2.
  expect(device.requests).toBe(1);
});

// In the second case the app leaves and returns before the event is delivered, so the check at the
// return runs first. Both together may still lead to one request only.
test.each([
  ["at once", () => {}],
  // Browsers may deliver the event to a suspended page only after it is resumed.
  ["after the check at its return", () => (setAppState("background"), setAppState("active"))],
])("when a grant ends, the app asks again %s, and the watch starts anew", async (_, wake) => {
  await start();
  // The status is `granted` before and after, so only the identity of the watch shows that a new
  // one was opened.
  const [watch] = device.watches;
  device.permission = { status: "undetermined", canAskAgain: true, coarse: null };
  device.position = () => Promise.reject(new Error("undetermined"));
  wake();
  for (const tell of device.permissionListeners) tell();
  await vi.advanceTimersByTimeAsync(0);
  // `device.answer` is still the grant from the set-up, so this one request succeeds.
  expect(device.requests).toBe(1);
  expect(state().locationPermissionStatus).toBe("granted");
  watched();
  expect(device.watches).not.toContain(watch);
});

test("an approximate grant starts no watch and says why", async () => {
  device.permission = { ...GRANTED, coarse: true };
  await start();
  expect(device.watches).toEqual([]);
  // The device reports `granted`, but the store gets `denied`: the gate for the live watch opens
  // only on `granted`, and the reason tells the two cases apart.
  expect(state()).toMatchObject({
    locationPermissionStatus: "denied",
    locationUnavailableReason: "coarse",
    locationLockFailed: true,
  });
});

test("the location can be switched on and off in the quick settings", async () => {
  device.permission = { status: "undetermined", canAskAgain: true, coarse: null };
  device.servicesEnabled = false;
  await start();
  expect(state().locationUnavailableReason).toBe("servicesDisabled");
  // While the location is off, the user isn't asked for the permission; the request follows once
  // it is on.
  expect(device.requests).toBe(0);
  device.servicesEnabled = true;
  await vi.advanceTimersByTimeAsync(5000);
  expect(device.requests).toBe(1);
  watched();

  device.deliver(fixAt(47, 10));
  // Without a signal at first, the watch has already escalated.
  await vi.advanceTimersByTimeAsync(90_000);
  device.servicesEnabled = false;
  // The app stays in the foreground, so no app-state change helps: within 30 s the store has to
  // learn that the location is off, and the watch has to close.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(state().locationUnavailableReason).toBe("servicesDisabled");
  expect(device.watches).toEqual([]);
  device.servicesEnabled = true;
});

test("a browser can grant the permission without an event once the phone's location is on", async () => {
  device.permission = { status: "undetermined", canAskAgain: true, coarse: null };
  device.answer = { status: "denied", canAskAgain: false, coarse: null };
  device.position = () => Promise.reject(new Error("denied"));
  await start();
  expect(state().locationPermissionStatus).toBe("denied");
  await vi.advanceTimersByTimeAsync(10_000);
  device.permission = GRANTED;
  // No permission listener is called here. Only repeated checks can find the grant, and they must
  // still come within 3 s after ten seconds of denial.
  await vi.advanceTimersByTimeAsync(3000);
  watched();
  expect(device.requests).toBe(1);
});

test("the watch starts even if the last known position can't be read", async () => {
  device.lastKnown = () => Promise.reject(new Error("provider gone"));
  await start();
  watched();
  expect(state().locationLockFailed).toBe(false);
  device.deliver(fixAt(47, 10));
  expect(state().sharedUserLocation).toMatchObject({ latitude: 47, longitude: 10, course: null });
});

test("until the satellites are found, the position after an imprecise one comes sooner", async () => {
  await start();
  // The third argument is the accuracy in metres. After ±40 m the interval drops from 15 s to 2 s,
  // and ±8 m brings it back.
  device.deliver(fixAt(47, 10, 40));
  expect(watched()).toMatchObject({ timeIntervalMs: 2000 });
  device.deliver(fixAt(47, 10, 8));
  expect(watched()).toMatchObject({ timeIntervalMs: 15_000 });

  state().setMapTabActive(true);
  const [watch] = device.watches;
  device.deliver(fixAt(47, 10, 40));
  // The map tab already gets a position every second, so an imprecise fix has nothing to speed up
  // and the watch isn't reopened.
  expect(device.watches[0]).toBe(watch);
  state().setMapTabActive(false);

  await vi.advanceTimersByTimeAsync(15_000);
  device.deliver(fixAt(47, 10, 40));
  // The faster search is limited in time: 15 s later, the same ±40 m no longer shortens the
  // interval, so lasting poor reception doesn't keep the fast rate going.
  expect(watched()).toMatchObject({ timeIntervalMs: 15_000 });
});

test("updates are more frequent for some screens and near the navigation target", async () => {
  await start();
  device.deliver(fixAt(47, 10));
  state().setMapTabActive(true);
  expect(watched()).toMatchObject({ timeIntervalMs: 1000, distanceIntervalM: 0 });
  state().setMapTabActive(false);
  expect(watched()).toMatchObject({ timeIntervalMs: 15_000 });

  // A rally member 400 m away.
  useAppStore.setState({
    activeNavigationPinId: "member",
    activeNavigationTarget: { latitude: 47.0036, longitude: 10 },
  });
  expect(watched()).toMatchObject({ timeIntervalMs: 2000, distanceIntervalM: 10 });
  // 0.0006° of latitude is left to the target, about 67 m, against 400 m before.
  device.deliver(fixAt(47.003, 10));
  expect(watched()).toMatchObject({ timeIntervalMs: 1000, distanceIntervalM: 1 });

  const watch = device.watches[0];
  useAppStore.setState({ powerMode: "saver" });
  // Near the target the power mode has no effect, so the watch isn't even restarted.
  expect(device.watches[0]).toBe(watch);
  // A fix of ±60 m must not replace the ±5 m one just before it.
  device.deliver(fixAt(47.0031, 10, 60));
  expect(state().sharedUserLocation?.accuracy).toBe(5);

  // The target is now 0.007° away, about 780 m, so the saver mode counts again: 4 s and 15 m,
  // against 2 s and 10 m at 400 m in the normal mode.
  useAppStore.setState({ activeNavigationTarget: { latitude: 47.01, longitude: 10 } });
  expect(watched()).toMatchObject({ timeIntervalMs: 4000, distanceIntervalM: 15 });
});

test("a time without fixes counts as a failed lock until the next fix", async () => {
  await start();
  // With no position known, each 30 s of silence brings another warning.
  for (const attempt of [1, 2]) {
    await vi.advanceTimersByTimeAsync(30_000);
    expect(state().locationLockFailed).toBe(true);
    expect(watched()).toMatchObject({ accuracy: LocationAccuracy.bestForNavigation });
    expect(warn).toHaveBeenCalledTimes(attempt);
  }
  device.deliver(fixAt(47, 10));
  expect(state().locationLockFailed).toBe(false);
  expect(watched()).toMatchObject({ accuracy: LocationAccuracy.high });

  // While a position is known, it escalates once and then waits.
  for (let fixes = 0; fixes < 4; fixes += 1) {
    // Gaps of 20 s stay below the 30 s limit, so these fixes add no warning.
    await vi.advanceTimersByTimeAsync(20_000);
    device.deliver(fixAt(47, 10));
  }
  expect(warn).toHaveBeenCalledTimes(2);
  // This is four times the limit, yet only one warning is added.
  await vi.advanceTimersByTimeAsync(120_000);
  expect(state().locationLockFailed).toBe(true);
  expect(warn).toHaveBeenCalledTimes(3);
});

// The timestamps lie in the future, as they do when the phone's clock is behind GPS time. A small
// lead is accepted; with two hours, the age can't be trusted.
test.each([
  ["half a minute behind", 30_000, true],
  ["hours behind", 7_200_000, false],
])("a clock that is %s: is the last known position current?", async (_, aheadMs, isCurrent) => {
  const lastKnown = fixAt(46, 10);
  device.lastKnown = async () => ({ ...lastKnown, timestamp: Date.now() + aheadMs });
  await start();
  expect(state().sharedUserLocation !== null).toBe(isCurrent);
});

test("a position older than ten minutes only orders lists, at the start and when the app returns", async () => {
  const old = fixAt(46, 10);
  device.lastKnown = async () => old;
  // The fix was stamped before this, so it is 11 minutes old at the start.
  await vi.advanceTimersByTimeAsync(660_000);
  await start();
  expect(state()).toMatchObject({ sharedUserLocation: null, oldUserLocation: { latitude: 46 } });
  const first = fixAt(47, 10);
  device.deliver(first);
  device.lastKnown = async () => first;
  const shown: (number | undefined)[] = [];
  // The listener runs only when the latitude changes, so `shown` also records a position that is
  // dropped for a moment; `undefined` stands for none.
  const endWatch = useAppStore.subscribe(
    ({ sharedUserLocation }) => sharedUserLocation?.latitude,
    (latitude) => shown.push(latitude),
  );
  async function leaveFor(minutes: number) {
    setAppState("background");
    await vi.advanceTimersByTimeAsync(minutes * 60_000);
    setAppState("active");
    await vi.advanceTimersByTimeAsync(0);
  }
  await leaveFor(9);
  expect(shown).toEqual([]);
  // 9 + 2 minutes make 11 since the fix. Reading the same last known position at the first return
  // must not have renewed its age.
  await leaveFor(2);
  expect(shown).toEqual([undefined]);
  expect(state().oldUserLocation).toMatchObject({ latitude: 47 });

  // After a recording in the background, the last known position is recent and replaces the old one.
  device.deliver(fixAt(48, 10));
  // The fix is made when it is read, so it is fresh at the return.
  device.lastKnown = async () => fixAt(49, 10);
  await leaveFor(20);
  // There is no `undefined` between 48 and 49: the new position has to be read before the old one
  // is given up.
  expect(shown.slice(1)).toEqual([48, 49]);

  // The watch doesn't start while the location is off.
  device.servicesEnabled = false;
  await leaveFor(1);
  expect(state().sharedUserLocation).not.toBeNull();
  // 1 + 11 minutes since the last position. No watch reads a newer one, so the return itself has
  // to drop it.
  await leaveFor(11);
  expect(state().sharedUserLocation).toBeNull();
  device.servicesEnabled = true;
  endWatch();
});
