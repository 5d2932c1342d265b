/*
 * Runs the location service against fakes of the phone, the app state and the device, with two
 * consumers, trail and rally. A new process is simulated before each test, because the service
 * keeps its requests and the applied request in module state. Tests change a request and reconcile
 * with `ask`, or send a position with `locate`. They then read `phone.running`, the options by
 * task, and `phone.calls`, the starts and stops in order. Fixes go the other way: `phone.deliver`
 * hands them to the service, which passes them to the consumers' handlers.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest";
import type { ConsumerRequest } from "./request";

/**
 * Must equal `LOCATION_TASK` of the service, since the fake phone finds its services and handlers
 * by this name.
 */
const TASK = "pellmora-location";
/**
 * Has no `timeInterval`, so a merge with it has none either. `outlivesApp` keeps the service alive
 * after a swipe.
 */
const TRAIL: ConsumerRequest = {
  accuracy: 4,
  distanceInterval: 3,
  outlivesApp: true,
  notificationTitle: "Recording",
  notificationBody: "trail",
};
/**
 * Without `outlivesApp`, a service for this request alone ends with the app.
 */
const RALLY: ConsumerRequest = {
  accuracy: 3,
  distanceInterval: 0,
  timeInterval: 60_000,
  notificationTitle: "Sharing",
  notificationBody: "rally",
};

/** Starts a new process. The phone keeps running a service that an earlier one started. */
async function startProcess() {
  // Has to come before the imports: they then load new instances, and the fakes are the same ones
  // that the service uses. A static import would keep the old state.
  vi.resetModules();
  const { phone } = await import("@/platform/backgroundLocation/fake");
  const { setAppState } = await import("@/platform/appState/fake");
  const { device, fixAt } = await import("@/platform/location/fake");
  const { onceHydrated } = await import("@/store/appStore");
  const { fromLiveFix, sharePosition } = await import("@/location/sharedLocation");
  const service = await import("./service");
  const heard: string[] = [];
  // An object, so that a test can replace `done` later; the rally handler reads it anew at each
  // delivery.
  const upload = { done: Promise.resolve() };
  // Empty at first, so a consumer that hasn't called yet holds back the stop of a running service.
  const idle = new Set<string>();
  service.startLocationService([
    {
      name: "trail",
      isIdle: () => idle.has("trail"),
      handle(fixes) {
        heard.push(`trail ${fixes.length}`);
        // Fails only for deliveries of exactly two fixes, and after the entry in `heard`.
        if (fixes.length === 2) throw new Error("broken");
      },
    },
    {
      name: "rally",
      isIdle: () => idle.has("rally"),
      async handle(fixes) {
        heard.push(`rally ${fixes.length}`);
        await upload.done;
      },
    },
  ]);
  await new Promise<void>((resolve) => onceHydrated(resolve));
  // Sets the request at once and returns the promise of the pass, so a test can also make two
  // calls that overlap.
  const ask = (name: string, request: ConsumerRequest | null) => {
    service.setConsumerRequest(name, request);
    return service.reconcileLocationService();
  };
  /** The app in the foreground receives a position. */
  async function locate(accuracyM = 5) {
    // The service's position listener starts a pass that nobody awaits, so the next line gives it
    // a turn of the event loop to run.
    sharePosition(fromLiveFix(fixAt(47, 10, accuracyM)));
    await new Promise(setImmediate);
  }
  return { phone, device, setAppState, fixAt, heard, upload, idle, ask, locate, service };
}

let app: Awaited<ReturnType<typeof startProcess>>;
beforeEach(async () => {
  vi.spyOn(console, "info").mockImplementation(() => {});
  vi.spyOn(console, "warn").mockImplementation(() => {});
  app = await startProcess();
});

test("one service serves both consumers and stops with the last one", async () => {
  const { phone, ask } = app;
  await ask("trail", TRAIL);
  expect(phone.running.get(TASK)).toMatchObject({ distanceIntervalM: 3, accuracy: 4 });
  await ask("rally", RALLY);
  // Highest accuracy of 4 and 3, smallest distance of 3 and 0. The trail sets no time, so rally's
  // 60 s is dropped, and one consumer that outlives the app is enough.
  expect(phone.running.get(TASK)).toEqual({
    accuracy: 4,
    distanceIntervalM: 0,
    timeIntervalMs: undefined,
    pausesAutomatically: false,
    endsWithApp: false,
    notification: { title: "Recording", body: "trail · rally" },
  });
  await ask("trail", null);
  expect(phone.running.get(TASK)).toMatchObject({ accuracy: 3, timeIntervalMs: 60_000 });
  const { length } = phone.calls;
  // A copy with equal fields: requests are compared by value, so the phone gets no further call.
  await ask("rally", { ...RALLY });
  expect(phone.calls).toHaveLength(length);
  await ask("rally", null);
  expect([...phone.running]).toEqual([]);
});

test("swiping the app away ends the service while it only shares, not while it records", async () => {
  const { phone, ask } = app;
  await ask("rally", RALLY);
  expect(phone.running.get(TASK)!.endsWithApp).toBe(true);
  // Emptied in place, because the fake goes on writing to this same array.
  phone.calls.splice(0);
  await ask("trail", TRAIL);
  // The system applies this option only when the service starts.
  const ending = expect.objectContaining({ endsWithApp: false });
  expect(phone.calls).toEqual([`stop ${TASK}`, ending]);
});

test("a silent service is restarted if a consumer needs it and the app is in the foreground", async () => {
  const { phone, ask, setAppState, service } = app;
  const restart = () => service.forceRestartLocationService("silent");
  // Without any request there is nothing to restart, so the service isn't touched.
  await expect(restart()).resolves.toBe(false);
  await ask("rally", RALLY);
  phone.calls.splice(0);
  await expect(restart()).resolves.toBe(true);
  expect(phone.calls).toEqual([`stop ${TASK}`, expect.objectContaining({ endsWithApp: true })]);
  setAppState("background");
  // Refused before the stop, since a service stopped in the background couldn't be started again
  // from there.
  await expect(restart()).resolves.toBe(false);
  expect(phone.running.has(TASK)).toBe(true);
});

test("a service that ended when the app was swiped away starts again when the app returns", async () => {
  const { phone, ask, setAppState } = app;
  await ask("rally", RALLY);
  const { length } = phone.calls;
  // Only `false` proves that the service has ended. With `true` or `null` (unknown) the applied
  // request stays, and asking again changes nothing.
  for (const isInForeground of [true, null, false]) {
    phone.isInForeground = isInForeground;
    setAppState("background");
    expect(phone.calls).toHaveLength(length);
    setAppState("active");
    await ask("rally", RALLY);
  }
  // The new service isn't in the foreground yet when the next consumer asks.
  await ask("rally", RALLY);
  // One restart in total, with the options of the first start. The last `ask` adds none although
  // the phone still reports `false`, because that is read only when the app becomes active.
  expect(phone.calls.slice(length)).toEqual([`stop ${TASK}`, phone.calls[0]]);
});

test("a service of an earlier process stays until all consumers have called, and is restarted in the foreground", async () => {
  const { phone, ask, setAppState } = app;
  // Written straight into the phone's map, so this process has no applied request and `calls`
  // stays empty.
  const earlier = { ...phone.running.get(TASK)!, distanceIntervalM: 9 };
  phone.running.set(TASK, earlier);
  await ask("trail", null);
  // Trail has withdrawn, but rally hasn't called and isn't idle, so it might still need the
  // service. `toBe` shows that not even the options were replaced.
  expect(phone.running.get(TASK)).toBe(earlier);
  setAppState("background");
  await ask("rally", RALLY);
  expect(phone.running.get(TASK)).toBe(earlier);
  setAppState("active");
  await ask("rally", RALLY);
  expect(phone.calls).toEqual([`stop ${TASK}`, expect.objectContaining({ accuracy: 3 })]);
});

test("a service that no consumer needs stops, even if not all have called in this process", async () => {
  const { phone, ask, idle, setAppState } = app;
  setAppState("background");
  phone.running.set(TASK, { ...phone.running.get(TASK)!, distanceIntervalM: 9 });
  await ask("rally", null);
  expect(phone.running.has(TASK)).toBe(true);
  // Now no consumer is left that could need the service. Unlike a start or an update, the stop
  // also works in the background.
  idle.add("trail");
  await ask("rally", null);
  expect([...phone.running]).toEqual([]);
});

test("no service is started from the background", async () => {
  const { phone, ask, setAppState, service } = app;
  setAppState("background");
  await ask("trail", TRAIL);
  expect(phone.calls).toEqual([]);
  setAppState("active");
  // The deferred request is still stored, so a plain pass is enough to start the service.
  await service.reconcileLocationService();
  await expect(service.isConsumerRunning("trail")).resolves.toBe(true);
  await expect(service.isConsumerRunning("rally")).resolves.toBe(false);
  // The task is still registered, but the system has ended the service.
  phone.isInForeground = false;
  // `false` is a definite answer; only `null` would fall back to the registered task.
  await expect(service.isLocationServiceLive()).resolves.toBe(false);
});

test("a request that changes in the background is applied in the foreground", async () => {
  const { phone, ask, setAppState, service } = app;
  await ask("rally", RALLY);
  setAppState("background");
  await ask("rally", { ...RALLY, notificationBody: "rally of three" });
  // Just the first start: the changed text waits until a pass runs in the foreground.
  expect(phone.calls).toHaveLength(1);
  setAppState("active");
  await service.reconcileLocationService();
  expect(phone.running.get(TASK)?.notification.body).toBe("rally of three");
});

test("a service that got its request while the location was off gets it again with the first position", async () => {
  const { phone, device, ask, locate, setAppState } = app;
  // The service starts all the same, but notes that it gets no positions until they are requested
  // again.
  device.servicesEnabled = false;
  await ask("trail", TRAIL);
  await ask("rally", RALLY);
  expect(phone.calls).toHaveLength(2);
  // A delayed position can still arrive.
  await locate();
  setAppState("background");
  device.servicesEnabled = true;
  await locate();
  expect(phone.calls).toHaveLength(2);

  setAppState("active");
  // A rough position counts, although the store keeps the better one.
  await locate(1500);
  // The request made with the rough position has cleared that note, so this one causes no further
  // call.
  await locate();
  // Changed in place: a stop would remove the notification for a moment.
  expect(phone.calls).toEqual([expect.anything(), phone.calls[1], phone.calls[1]]);
});

test("a service that a browser ended with the permission starts again with the next position", async () => {
  const { phone, ask, locate } = app;
  await ask("trail", TRAIL);
  vi.spyOn(console, "warn").mockImplementationOnce(() => {});
  // The service vanishes without a stop call and its applied request remains, so the next pass
  // must ask the phone whether it runs.
  phone.running.delete(TASK);
  phone.tasks.get(TASK)!.onFailed(new Error("denied"));
  await locate();
  expect(phone.running.has(TASK)).toBe(true);
});

test("a request during a failing pass is applied afterwards", async () => {
  const { phone, ask } = app;
  phone.startFailures.push(new Error("busy"));
  // No `await` between the two calls, so the second arrives while the first pass, whose start
  // throws, is under way. The caller sees the error, yet the service ends up running for both.
  const first = ask("trail", TRAIL);
  const second = ask("rally", RALLY);
  await expect(Promise.all([first, second])).rejects.toThrow("busy");
  expect(phone.running.get(TASK)?.notification.body).toBe("trail · rally");
});

test("fixes reach each consumer in order, even if another one fails", async () => {
  const { phone, fixAt, heard } = app;
  await phone.deliver(TASK, [fixAt(1, 1), fixAt(1, 2)]);
  // An empty delivery isn't handed over, so `heard` has no entry with 0.
  await phone.deliver(TASK, []);
  await phone.deliver(TASK, [fixAt(1, 3)]);
  expect(heard).toEqual(["trail 2", "rally 2", "trail 1", "rally 1"]);
});

test("a delivery waits for the rally's upload, but only 2 s while a trail is recorded", async () => {
  const { phone, ask, fixAt, upload } = app;
  await ask("trail", TRAIL);
  await ask("rally", RALLY);
  vi.useFakeTimers();
  // Also runs if an expectation fails, so the fake clock can't leak into later tests.
  onTestFinished(() => void vi.useRealTimers());
  const { promise, reject } = Promise.withResolvers<void>();
  upload.done = promise;
  async function isOpenAfter(ms: number): Promise<boolean> {
    let isOpen = true;
    // Not awaited: the delivery can only close once the next line moves the fake clock.
    void phone.deliver(TASK, [fixAt(1, 1)]).then(() => (isOpen = false));
    await vi.advanceTimersByTimeAsync(ms);
    return isOpen;
  }
  // Two separate deliveries. With two requests each wait is capped at 2000 ms, so the first is
  // still open after 1900 ms and the second has closed after 2000 ms.
  expect([await isOpenAfter(1900), await isOpenAfter(2000)]).toEqual([true, false]);
  await ask("trail", null);
  // With rally as the only request there is no cap, and the delivery waits for the upload itself.
  expect(await isOpenAfter(15_000)).toBe(true);
  reject(new Error("No network"));
  await vi.advanceTimersByTimeAsync(0);
  // One warning for each of the three deliveries: the work of the first two went on after they
  // closed, and its late failure is still caught.
  expect(console.warn).toHaveBeenCalledTimes(3);
});

test("a registered task is not live if the system has ended its service", async () => {
  const { phone, ask, service } = await startProcess();
  await ask("trail", TRAIL);
  const live: boolean[] = [];
  // `null` falls back to the task's registration, which is true here.
  for (const isInForeground of [null, true, false]) {
    phone.isInForeground = isInForeground;
    live.push(await service.isLocationServiceLive());
  }
  expect(live).toEqual([true, true, false]);
});
