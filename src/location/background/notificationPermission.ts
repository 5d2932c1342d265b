import { areNotificationsAllowed, requestNotifications } from "@/platform/notifications";
import { useAppStore } from "@/store/appStore";

/** One question in each process: whoever has said no is not asked at every start of a recording. */
let wasAsked = false;

/** Whether a notification may be shown; the work it tells of goes on without. */
export async function ensureNotificationPermission(): Promise<boolean> {
  if (await areNotificationsAllowed()) return true;
  if (wasAsked) return false;
  wasAsked = true;
  useAppStore.getState().setNotificationPermissionAsked(true);
  try {
    return (await requestNotifications()) === "granted";
  } catch (error) {
    console.warn("[notifications] permission request failed:", error);
    return false;
  }
}
