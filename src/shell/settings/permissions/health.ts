import type { TextKey } from "@/i18n";
import { readCameraPermission } from "@/platform/camera";
import { areNotificationsAllowed } from "@/platform/notifications";
import { isStepCounterAvailable, readStepPermission } from "@/platform/steps";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";

export type PermissionHealth = "granted" | "problem" | "notAsked" | "checking" | "unavailable";

type LocationFields = Pick<StateFields, "locationPermissionStatus" | "locationUnavailableReason">;

interface LocationState {
  health: PermissionHealth;
  subtitle: TextKey;
}

/** What the position watcher has found out. */
export function locationHealth(state: LocationFields): LocationState {
  const { locationPermissionStatus: status, locationUnavailableReason: reason } = state;
  if (reason === "servicesDisabled") {
    return { health: "problem", subtitle: "settings.permissionLocationOff" };
  }
  if (reason === "coarse") {
    return { health: "problem", subtitle: "settings.permissionLocationApproximate" };
  }
  if (reason !== null || status === "denied") {
    return { health: "problem", subtitle: "settings.permissionNotAllowed" };
  }
  return status === "granted"
    ? { health: "granted", subtitle: "settings.permissionLocationPurpose" }
    : { health: "checking", subtitle: "settings.permissionChecking" };
}

export async function probeSteps(): Promise<PermissionHealth> {
  if (!(await isStepCounterAvailable())) return "unavailable";
  const { granted, isUndecided } = await readStepPermission();
  return granted ? "granted" : isUndecided ? "notAsked" : "problem";
}

export async function probeNotifications(): Promise<PermissionHealth> {
  if (await areNotificationsAllowed()) return "granted";
  return useAppStore.getState().notificationPermissionAsked ? "problem" : "notAsked";
}

export async function probeCamera(): Promise<PermissionHealth> {
  const permission = await readCameraPermission();
  return permission === "granted"
    ? "granted"
    : permission === "undetermined"
      ? "notAsked"
      : "problem";
}

/** Of a permission that is not granted; one that is says what it is good for. */
export const HEALTH_TEXTS = {
  problem: "settings.permissionNotAllowed",
  notAsked: "settings.permissionNotAsked",
  checking: "settings.permissionChecking",
  unavailable: "settings.permissionUnavailable",
} as const satisfies Partial<Record<PermissionHealth, TextKey>>;
