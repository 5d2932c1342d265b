import { requireOptionalNativeModule } from "expo";
import * as Location from "expo-location";
import * as TaskManager from "expo-task-manager";
import { Platform } from "react-native";
import type { LocationFix } from "@/platform/location/types";
import type { BackgroundLocation } from "./types";

export type * from "./types";

export const ENDS_WITH_PAGE = false;

/**
 * Fixes are batched for this long while the app is in the background. Each delivery is an expedited job,
 * and Android 16 refuses these once the app's quota is used up, even during a foreground service.
 */
const BACKGROUND_BATCH_MS = 15_000;

/** Android 8. On earlier versions, Expo runs the task without a foreground service. */
const FIRST_API_WITH_SERVICE = 26;

export const defineLocationTask: BackgroundLocation["defineLocationTask"] = (
  task,
  onFixes,
  onFailed,
) => {
  TaskManager.defineTask<{ locations?: LocationFix[] }>(task, async ({ data, error }) => {
    if (error) onFailed(new Error(error.message));
    else await onFixes(data?.locations ?? []);
  });
};

export const isLocationTaskRunning: BackgroundLocation["isLocationTaskRunning"] = (task) =>
  Location.hasStartedLocationUpdatesAsync(task).catch(() => false);

export const startLocationTask: BackgroundLocation["startLocationTask"] = (task, updates) =>
  Location.startLocationUpdatesAsync(task, {
    accuracy: updates.accuracy,
    distanceInterval: updates.distanceIntervalM,
    ...(updates.timeIntervalMs === undefined ? {} : { timeInterval: updates.timeIntervalMs }),
    deferredUpdatesInterval: BACKGROUND_BATCH_MS,
    pausesUpdatesAutomatically: updates.pausesAutomatically,
    activityType: Location.ActivityType.Fitness,
    showsBackgroundLocationIndicator: true,
    foregroundService: {
      notificationTitle: updates.notification.title,
      notificationBody: updates.notification.body,
      killServiceOnDestroy: updates.endsWithApp,
    },
  });

export const stopLocationTask: BackgroundLocation["stopLocationTask"] = (task) =>
  Location.stopLocationUpdatesAsync(task);

interface BackgroundWorkModule {
  getForegroundServices: () => string[];
}

const phone = requireOptionalNativeModule<BackgroundWorkModule>("PellmoraBackgroundWork");

export const isLocationServiceForeground: BackgroundLocation["isLocationServiceForeground"] =
  () => {
    if (Number(Platform.Version) < FIRST_API_WITH_SERVICE) return null;
    try {
      const services = phone?.getForegroundServices();
      return services?.includes("expo.modules.location.services.LocationTaskService") ?? null;
    } catch {
      return null;
    }
  };
