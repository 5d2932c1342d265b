import { Linking } from "react-native";
import type { LocationSettings } from "./types";

/** Opens a link in whatever handles it; resolves with false when nothing does. */
export async function openLink(url: string): Promise<boolean> {
  try {
    await Linking.openURL(url);
    return true;
  } catch {
    return false;
  }
}

/** Whether the system has a settings page for this app. */
export const HAS_APP_SETTINGS: boolean = true;

export const locationSettings = (): LocationSettings => "app";

/** Opens the system's settings page of this app. */
export async function openAppSettings(): Promise<boolean> {
  try {
    await Linking.openSettings();
    return true;
  } catch {
    return false;
  }
}
