/*
 * Reduces the differing answers about permissions to one set of health values, which the rows
 * translate into glyphs and texts. Location and activity are pure functions of state that the
 * caller supplies, and return a subtitle too. Notifications and camera are asynchronous probes
 * that return the health alone, so their callers choose the subtitle.
 */
import type { TextKey } from "@/i18n";
import { getNotificationPermissionState } from "@/location/background/notificationPermission";
import { readCameraPermission } from "@/platform/camera";
import type { StepPermissionState } from "@/sensors/useStepPermission";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";

export type PermissionHealth = "granted" | "problem" | "notAsked" | "checking" | "unavailable";

type LocationFields = Pick<StateFields, "locationPermissionStatus" | "locationUnavailableReason">;

interface PermissionState {
  health: PermissionHealth;
  subtitle: TextKey;
}

export function locationHealth(state: LocationFields): PermissionState {
  const { locationPermissionStatus: status, locationUnavailableReason: reason } = state;
  // The reasons come before the status, since location can be granted and still be switched off or
  // only approximate.
  if (reason === "servicesDisabled") {
    return { health: "problem", subtitle: "settings.permissionLocationOff" };
  }
  if (reason === "coarse") {
    return { health: "problem", subtitle: "settings.permissionLocationApproximate" };
  }
  // Any other reason counts as not allowed, even beside a granted status.
  if (reason !== null || status === "denied") {
    return { health: "problem", subtitle: "settings.permissionNotAllowed" };
  }
  // What remains is granted or not yet known, so "unknown" without a reason becomes "checking".
  return status === "granted"
    ? { health: "granted", subtitle: "settings.permissionLocationPurpose" }
    : { health: "checking", subtitle: "settings.permissionChecking" };
}

export function activityHealth(state: StepPermissionState): PermissionState {
  const { available, permission, playServicesBlocked } = state;
  // Compared with false, because null means that the answer is still pending and must not show as
  // unavailable.
  if (available === false) return withText("unavailable");
  if (!permission) return withText("checking");
  // Tested before the grant: a granted permission is of no use while Play services block the
  // counting.
  if (playServicesBlocked) {
    return { health: "problem", subtitle: "settings.permissionPlayServices" };
  }
  if (permission.granted) {
    return { health: "granted", subtitle: "settings.permissionActivityPurpose" };
  }
  return withText(permission.undetermined ? "notAsked" : "problem");
}

export async function probeNotifications(): Promise<PermissionHealth> {
  if ((await getNotificationPermissionState()) === "granted") return "granted";
  // The stored flag separates a refusal from a permission that the app hasn't asked for yet.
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

/** Subtitles of permissions that aren't granted. */
export const GENERIC_SUBTITLES = {
  problem: "settings.permissionNotAllowed",
  notAsked: "settings.permissionNotAsked",
  checking: "settings.permissionChecking",
  unavailable: "settings.permissionUnavailable",
} as const satisfies Partial<Record<PermissionHealth, TextKey>>;

/**
 * The key type excludes "granted", whose subtitle is the purpose of the particular permission and
 * so has no generic text.
 */
const withText = (health: keyof typeof GENERIC_SUBTITLES): PermissionState => ({
  health,
  subtitle: GENERIC_SUBTITLES[health],
});
