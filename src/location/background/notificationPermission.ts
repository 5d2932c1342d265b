import { areNotificationsAllowed, requestNotifications } from "@/platform/notifications";
import { useAppStore } from "@/store/appStore";

/** One question in each process: whoever has said no is not asked at every start of a recording. */
let wasAsked = false;

/** The user has said no before the phone's own question came. */
export function declineNotifications(): void {
  wasAsked = true;
}

/** Opens the phone's question, if it still comes; the work that a notification tells of goes on without. */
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

/** Whether a notification may be shown; who has not been asked yet is asked now. */
export async function ensureNotificationPermission(): Promise<boolean> {
  if (await areNotificationsAllowed()) return true;
  return wasAsked ? false : askForNotifications();
}
