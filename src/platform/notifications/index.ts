import { requestPermissionsAsync } from "expo-notifications";
import { PermissionsAndroid, Platform } from "react-native";
import type { Notifications } from "./types";

export type * from "./types";

/** Android 13; earlier versions need no permission. */
const FIRST_API_WITH_PERMISSION = 33;
const PERMISSION = PermissionsAndroid.PERMISSIONS.POST_NOTIFICATIONS;

export const areNotificationsAllowed: Notifications["areNotificationsAllowed"] = async () =>
  Number(Platform.Version) < FIRST_API_WITH_PERMISSION || PermissionsAndroid.check(PERMISSION);

// Expo's permission requests wait for each other. With `PermissionsAndroid.request`, React Native would lose
// the result of a location request that is still open.
export const requestNotifications: Notifications["requestNotifications"] = async () => {
  const { granted, canAskAgain } = await requestPermissionsAsync();
  if (granted) return "granted";
  return canAskAgain ? "denied" : "neverAskAgain";
};
