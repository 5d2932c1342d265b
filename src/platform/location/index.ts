import * as Location from "expo-location";
import { createFixFilter } from "./fixFilter";
import type { LocationFix, LocationPermission, LocationService } from "./types";

export * from "./types";

// The library would otherwise ask for better location settings each time a watch restarts, and
// refuse the phone's own GPS to whoever declines.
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

/** The phone's settings lie outside the app: returning to it is the sign to look again. */
export const onPermissionChange: LocationService["onPermissionChange"] = () => () => {};

export const getLastKnownPosition: LocationService["getLastKnownPosition"] = () =>
  Location.getLastKnownPositionAsync();

export const getCurrentPosition: LocationService["getCurrentPosition"] = (accuracy) =>
  Location.getCurrentPositionAsync({ accuracy, ...NO_DIALOG });

/** The library calls a course that the phone doesn't know 0: who follows it would turn to the north. */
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
      // The phone's own filter would keep a phone at rest as silent as a lost signal.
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
