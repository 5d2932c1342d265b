import { trailLengthM } from "@/geo/trail/trailPath";
import { applyLanguageOverride, syncLayoutDirection } from "@/i18n";
import { offersTrails } from "@/pins/home/homeMode";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { setAppIcon } from "@/platform/launcherIcon";
import { layoutDirection } from "@/platform/layoutDirection";
import { perfLog } from "@/platform/perfLog";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { validatePinPhotos } from "@/store/photos";
import { getAppIconById, nativeIconName } from "@/theme/appIcons";
import { afterInteractions } from "@/ui/afterInteractions";
import { afterStart } from "./afterStart";

/** Reloads the app if the stored language needs the other layout direction. */
export function applyLayoutDirection(): () => void {
  return onceHydrated(() => {
    // Without a stored language, the phone's applies. It can change while the app's process lives on.
    applyLanguageOverride(useAppStore.getState().languageOverride);
    if (!syncLayoutDirection()) return;
    layoutDirection
      .reloadApp()
      .catch((error: unknown) => console.warn("[shell] reload failed", error));
  });
}

/** Removes photos from pins if their files are missing. */
export function removeMissingPhotos(): () => void {
  return onceHydrated(() => {
    const { pins, updatePin } = useAppStore.getState();
    void validatePinPhotos(pins, (id) => updatePin(id, { photoUri: null }));
  });
}

/** Applies the stored launcher icon again, in case an earlier change has failed. */
export function applyLauncherIcon(): () => void {
  return onceHydrated(() => {
    const icon = getAppIconById(useAppStore.getState().appIcon);
    if (icon) setAppIcon(nativeIconName(icon)).catch(() => {});
  });
}

/**
 * Parses and measures the trails, one at a time while the app is idle. Their list needs all lengths when it
 * opens, and would freeze the app for seconds.
 */
export function measureTrails(): () => void {
  let stop = () => {};
  const endWatch = useAppStore.subscribe(
    offersTrails,
    (isOffered) => {
      if (!isOffered) return;
      const waiting = Object.values(useAppStore.getState().trails);
      function measureNext() {
        const trail = waiting.pop();
        if (!trail) return;
        trailLengthM(trail.points);
        stop = afterInteractions(measureNext);
      }
      stop = afterStart(measureNext);
    },
    { fireImmediately: true },
  );
  return () => {
    endWatch();
    stop();
  };
}

export function logAppStates(): () => void {
  let from = getAppState();
  perfLog("LIFECYCLE", "appstate-initial", { current: from });
  return onAppStateChange((to) => {
    perfLog("LIFECYCLE", "appstate", { from, to });
    from = to;
  });
}
