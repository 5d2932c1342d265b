import { PermissionsAndroid, Platform } from "react-native";
import type { Notifications } from "./types";

export type * from "./types";

/** Android 13; earlier versions need no permission. */
const FIRST_API_WITH_PERMISSION = 33;
const PERMISSION = PermissionsAndroid.PERMISSIONS.POST_NOTIFICATIONS;

export const areNotificationsAllowed: Notifications["areNotificationsAllowed"] = async () =>
  Number(Platform.Version) < FIRST_API_WITH_PERMISSION || PermissionsAndroid.check(PERMISSION);

export const requestNotifications: Notifications["requestNotifications"] = async () => {
  const answer = await PermissionsAndroid.request(PERMISSION);
  return answer === "never_ask_again" ? "neverAskAgain" : answer;
};
