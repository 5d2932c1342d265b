/*
 * Simulates a phone's location service in memory: the exported functions read and change one
 * shared `device`. Tests set its fields or replace its functions, and send fixes to the open
 * watches with `device.deliver`. The state belongs to the module, so it stays as a test left it
 * until something resets it.
 */
import type {
  LocationFix,
  LocationPermission,
  LocationService,
  WatchListener,
  WatchOptions,
} from "./types";

export * from "./types";

/**
 * `permission` and `answer` both start as this object. Assign another object to change one of
 * them; a change in place would affect both.
 */
export const GRANTED: LocationPermission = { status: "granted", canAskAgain: true, coarse: false };

/** As in browsers. */
export const HAS_SILENT_GRANTS = true;

export const looksApproximate: LocationService["looksApproximate"] = (accuracyM) =>
  accuracyM === 2000;

interface FakeWatch {
  options: WatchOptions;
  listener: WatchListener;
}

/** For tests: state of the simulated phone, and the open watches. */
export const device = {
  servicesEnabled: true,
  permission: GRANTED,
  /** What the user answers in the permission dialog. */
  answer: GRANTED,
  requests: 0,
  lastKnown: async (): Promise<LocationFix | null> => null,
  position: async (): Promise<LocationFix> => fixAt(0, 0),
  watches: [] as FakeWatch[],
  permissionListeners: new Set<() => void>(),
  // Calls the listeners directly, whatever the permission or the watch options say. Stopping a
  // watch replaces the array, so a watch stopped by a listener during the loop still gets this
  // fix.
  deliver(fix: LocationFix) {
    for (const watch of device.watches) watch.listener.onFix(fix);
  },
};

/**
 * Takes the current time, so under fake timers the age of a fix follows the test's clock.
 */
export function fixAt(latitude: number, longitude: number, accuracy = 5): LocationFix {
  return { coords: { latitude, longitude, accuracy }, timestamp: Date.now() };
}

export const areServicesEnabled: LocationService["areServicesEnabled"] = async () =>
  device.servicesEnabled;
export const readPermission: LocationService["readPermission"] = async () => device.permission;
/**
 * The answer becomes the permission that later reads return. The permission listeners are not
 * called here.
 */
export const requestPermission: LocationService["requestPermission"] = async () => {
  device.requests += 1;
  device.permission = device.answer;
  return device.answer;
};
export const onPermissionChange: LocationService["onPermissionChange"] = (listener) => {
  device.permissionListeners.add(listener);
  return () => device.permissionListeners.delete(listener);
};
/**
 * Looks up the function at each call, so a test can replace it at any time.
 */
export const getLastKnownPosition: LocationService["getLastKnownPosition"] = () =>
  device.lastKnown();
export const getCurrentPosition: LocationService["getCurrentPosition"] = () => device.position();
export const watchPosition: LocationService["watchPosition"] = (options, listener) => {
  const watch = { options, listener };
  device.watches.push(watch);
  // Deferred so that the caller has its stop function before `onStarted` runs; a watch stopped by
  // then is not reported as started.
  queueMicrotask(() => {
    if (device.watches.includes(watch)) listener.onStarted?.();
  });
  return () => {
    device.watches = device.watches.filter((other) => other !== watch);
  };
};
