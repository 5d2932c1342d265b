/*
 * Gives browser pages the same location service as phones. A single request and a watch both check
 * that permission is granted and then follow the browser's positions through `followBrowser` until
 * they leave. The watch sends its fixes through the shared fix filter, while a single request
 * takes the first one as it comes. The accuracy that callers ask for has no effect here.
 */
import {
  onBrowserPermissionChange,
  readBrowserPermission,
  requestBrowserPermission,
} from "./browserPermission";
import { followBrowser, lastKnownFix, looksApproximate } from "./browserWatch";
import { createFixFilter } from "./fixFilter";
import type { LocationFix, LocationService } from "./types";

export * from "./types";
export { looksApproximate };

const ONE_SHOT_TIMEOUT_MS = 30_000;

export const areServicesEnabled: LocationService["areServicesEnabled"] = async () =>
  "geolocation" in navigator;

export const readPermission: LocationService["readPermission"] = readBrowserPermission;
export const requestPermission: LocationService["requestPermission"] = requestBrowserPermission;
export const onPermissionChange: LocationService["onPermissionChange"] = onBrowserPermissionChange;

/**
 * Chrome on Android reports a missing permission while the phone's location is off, and doesn't report the change when
 * it is switched on.
 */
export const HAS_SILENT_GRANTS = true;

/** Rejects without permission: a watch would open the browser's permission dialog. */
async function requireGrant() {
  const { status } = await readBrowserPermission();
  if (status !== "granted") throw new Error(`Location permission is ${status}`);
}

export const getLastKnownPosition: LocationService["getLastKnownPosition"] = async () =>
  lastKnownFix();

export const getCurrentPosition: LocationService["getCurrentPosition"] = async () => {
  await requireGrant();
  return new Promise<LocationFix>((resolve, reject) => {
    // The first of a fix, a failure and this timer settles the promise. The 30 seconds start only
    // after the permission check.
    const timer = setTimeout(() => {
      leave();
      reject(new Error("No position in time"));
    }, ONE_SHOT_TIMEOUT_MS);
    const leave = followBrowser({
      onFix: (fix) => {
        clearTimeout(timer);
        leave();
        resolve(fix);
      },
      onFailed: (error) => {
        clearTimeout(timer);
        reject(error);
      },
    });
  });
};

export const watchPosition: LocationService["watchPosition"] = (options, listener) => {
  const filter = createFixFilter(options, listener.onFix);
  let stopped = false;
  let leave = () => {};

  requireGrant().then(
    () => {
      // The watch was stopped during the permission check, when `leave` was still empty. Following
      // now would go on with nobody to end it.
      if (stopped) return;
      leave = followBrowser({
        onFix: filter.offer,
        onFailed: (error) => {
          // Otherwise a fix that the filter delays could arrive after the failure.
          filter.stop();
          listener.onFailed?.(error);
        },
      });
      listener.onStarted?.();
    },
    (error: Error) => {
      if (!stopped) listener.onFailed?.(error);
    },
  );

  return () => {
    stopped = true;
    leave();
    // Cancels a delayed fix, which would otherwise reach the listener after the stop.
    filter.stop();
  };
};
