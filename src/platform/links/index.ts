import { Linking } from "react-native";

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

/** Opens the system's settings page of this app. */
export async function openAppSettings(): Promise<boolean> {
  try {
    await Linking.openSettings();
    return true;
  } catch {
    return false;
  }
}
