import { Linking } from "react-native";
import { APP_PACKAGE } from "@/platform/appInfo";
import { ignoreSecondTap } from "@/platform/doubleTap";
import type { LocationSettings } from "./types";

/** Opens a link in whatever handles it; resolves with false when nothing does. */
export async function openLink(url: string): Promise<boolean> {
  ignoreSecondTap();
  try {
    await Linking.openURL(url);
    return true;
  } catch {
    return false;
  }
}

/** Opens a page in its own app, or on the web if that fails. */
export async function openInApp(appUrl: string, webUrl: string): Promise<boolean> {
  return (await openLink(appUrl)) || openLink(webUrl);
}

/** Whether the system has a settings page for this app. */
export const HAS_APP_SETTINGS: boolean = true;

export const locationSettings = (): LocationSettings => "app";

/** Opens the system's settings page of this app. */
export async function openAppSettings(): Promise<boolean> {
  ignoreSecondTap();
  try {
    await Linking.openSettings();
    return true;
  } catch {
    return false;
  }
}

type Extras = Parameters<typeof Linking.sendIntent>[1];

/** Opens a page of the system settings, or this app's settings if the phone doesn't have it. */
export async function openAndroidSettings(action: string, extras?: Extras): Promise<boolean> {
  ignoreSecondTap();
  try {
    await Linking.sendIntent(action, extras);
    return true;
  } catch {
    return openAppSettings();
  }
}

export const openNotificationSettings = () =>
  openAndroidSettings("android.settings.APP_NOTIFICATION_SETTINGS", [
    { key: "android.provider.extra.APP_PACKAGE", value: APP_PACKAGE },
  ]);
