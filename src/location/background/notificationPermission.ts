import { areNotificationsAllowed, requestNotifications } from "@/platform/notifications";
import { useAppStore } from "@/store/appStore";

/** Ask once per process, not at every start of a recording. */
let wasAsked = false;

/** The user declined in the app's own dialog, before the system's. */
export function declineNotifications(): void {
  wasAsked = true;
}

/** Shows the system's permission dialog if it can still appear. Recording works without it, too. */
export async function askForNotifications(): Promise<boolean> {
  wasAsked = true;
  useAppStore.getState().setNotificationPermissionAsked(true);
  try {
    return (await requestNotifications()) === "granted";
  } catch (error) {
    console.warn("[notifications] permission request failed:", error);
    return false;
  }
}

/** Whether notifications are allowed; asks the user if undecided. */
export async function ensureNotificationPermission(): Promise<boolean> {
  if (await areNotificationsAllowed()) return true;
  return wasAsked ? false : askForNotifications();
}
