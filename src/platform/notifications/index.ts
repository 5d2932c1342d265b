import { getPermissionsAsync, requestPermissionsAsync } from "expo-notifications";
import { Platform } from "react-native";
import type { NotificationAnswer, Notifications } from "./types";

export type * from "./types";

/** Android 13; earlier versions need no permission. */
const FIRST_API_WITH_PERMISSION = 33;

interface Permission {
  granted: boolean;
  canAskAgain: boolean;
}

function toAnswer({ granted, canAskAgain }: Permission): NotificationAnswer {
  if (granted) return "granted";
  return canAskAgain ? "denied" : "neverAskAgain";
}

export const readNotificationPermission: Notifications["readNotificationPermission"] = async () =>
  Number(Platform.Version) < FIRST_API_WITH_PERMISSION
    ? "granted"
    : toAnswer(await getPermissionsAsync());

// Expo's permission requests wait for each other. With `PermissionsAndroid.request`, React Native would lose
// the result of a location request that is still open.
export const requestNotifications: Notifications["requestNotifications"] = async () =>
  toAnswer(await requestPermissionsAsync());
