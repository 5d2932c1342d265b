import * as Location from "expo-location";
import { createFixFilter } from "./fixFilter";
import type { LocationFix, LocationPermission, LocationService } from "./types";

export * from "./types";

// Disables the library's dialog for better location settings: it would open each time a watch
// restarts, and declining it would also block the phone's own GPS.
const NO_DIALOG = { mayShowUserSettingsDialog: false };

function toPermission(response: Location.LocationPermissionResponse): LocationPermission {
  const accuracy = response.android?.accuracy;
  return {
    status: response.status,
    canAskAgain: response.canAskAgain,
    coarse: accuracy === "coarse" ? true : accuracy === "fine" ? false : null,
  };
}

export const areServicesEnabled: LocationService["areServicesEnabled"] = () =>
  Location.hasServicesEnabledAsync();

export const readPermission: LocationService["readPermission"] = async () =>
  toPermission(await Location.getForegroundPermissionsAsync());

export const requestPermission: LocationService["requestPermission"] = async () =>
  toPermission(await Location.requestForegroundPermissionsAsync());

export const HAS_SILENT_GRANTS = false;

/** Not needed on phones: check the permission when the app returns to the foreground. */
export const onPermissionChange: LocationService["onPermissionChange"] = () => () => {};

export const looksApproximate: LocationService["looksApproximate"] = () => false;

export const getLastKnownPosition: LocationService["getLastKnownPosition"] = () =>
  Location.getLastKnownPositionAsync();

export const getCurrentPosition: LocationService["getCurrentPosition"] = (accuracy) =>
  Location.getCurrentPositionAsync({ accuracy, ...NO_DIALOG });

/** Replaces heading 0, which the library reports for an unknown course, with null. */
const withKnownCourse = ({ coords, ...fix }: Location.LocationObject): LocationFix => ({
  ...fix,
  coords: { ...coords, heading: coords.heading || null },
});

export const watchPosition: LocationService["watchPosition"] = (options, listener) => {
  let stopped = false;
  let subscription: Location.LocationSubscription | null = null;
  const filter = createFixFilter(options, listener.onFix);

  Location.watchPositionAsync(
    {
      accuracy: options.accuracy,
      // With the phone's own distance filter, a phone at rest would look like a lost signal.
      distanceInterval: 0,
      timeInterval: options.timeIntervalMs,
      ...NO_DIALOG,
    },
    (fix) => {
      if (!stopped) filter.offer(withKnownCourse(fix));
    },
  ).then(
    (started) => {
      if (stopped) return started.remove();
      subscription = started;
      listener.onStarted?.();
    },
    (error: Error) => {
      if (!stopped) listener.onFailed?.(error);
    },
  );

  return () => {
    stopped = true;
    filter.stop();
    subscription?.remove();
    subscription = null;
  };
};
