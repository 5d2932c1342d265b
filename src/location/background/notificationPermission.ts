import { readNotificationPermission, requestNotifications } from "@/platform/notifications";
import { useAppStore } from "@/store/appStore";

/** "blocked": the system doesn't ask the user any more. */
export type NotificationPermissionState = "granted" | "denied" | "blocked";

/** Only the system's dialog comes once per process; the record button's own asks each time. */
let wasAsked = false;

export async function getNotificationPermissionState(): Promise<NotificationPermissionState> {
  const answer = await readNotificationPermission();
  return answer === "neverAskAgain" ? "blocked" : answer;
}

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
  const state = await getNotificationPermissionState();
  return state === "denied" && !wasAsked ? askForNotifications() : state === "granted";
}
