import { openAndroidSettings, openAppSettings } from "@/platform/links";
import { areServicesEnabled } from "@/platform/location";

/** Opens the phone's location settings while the location is off, otherwise this app's settings. */
export async function openLocationSettings(): Promise<boolean> {
  // Asks the phone, since the state in the store can be half a minute old.
  const isOn = await areServicesEnabled().catch(() => true);
  return isOn
    ? openAppSettings()
    : openAndroidSettings("android.settings.LOCATION_SOURCE_SETTINGS");
}
