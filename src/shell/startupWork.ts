import { syncLayoutDirection } from "@/i18n";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { layoutDirection } from "@/platform/layoutDirection";
import { setAppIcon } from "@/platform/launcherIcon";
import { perfLog } from "@/platform/perfLog";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { validatePinPhotos } from "@/store/photos";
import { getAppIconById, nativeIconName } from "@/theme/appIcons";

/** A language that is written the other way, from the last use or another device, reloads the app. */
export function settleLayoutDirection(): () => void {
  return onceHydrated(() => {
    if (!syncLayoutDirection()) return;
    layoutDirection
      .reloadApp()
      .catch((error: unknown) => console.warn("[shell] reload failed", error));
  });
}

/** A photo whose file is gone is no photo any more. */
export function checkPhotos(): () => void {
  return onceHydrated(() => {
    const { pins, updatePin } = useAppStore.getState();
    void validatePinPhotos(pins, (id) => updatePin(id, { photoUri: null }));
  });
}

/** The system may have lost the choice, or refused it when it was made. */
export function showLauncherIcon(): () => void {
  return onceHydrated(() => {
    const icon = getAppIconById(useAppStore.getState().appIcon);
    if (icon) setAppIcon(nativeIconName(icon)).catch(() => {});
  });
}

export function logAppStates(): () => void {
  let from = getAppState();
  perfLog("LIFECYCLE", "appstate-initial", { current: from });
  return onAppStateChange((to) => {
    perfLog("LIFECYCLE", "appstate", { from, to });
    from = to;
  });
}
