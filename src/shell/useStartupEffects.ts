/*
 * Runs startup work from a React component, in separate effects that each return their own
 * cleanup. Language and photos wait for the stored state, because both read it through `getState`.
 * Logging of app states needs no stored state and begins at once.
 */
import { useEffect } from "react";
import { applyLanguageOverride, syncLayoutDirection } from "@/i18n";
import { getAppState, onAppStateChange } from "@/platform/appState";
import { layoutDirection } from "@/platform/layoutDirection";
import { perfLog } from "@/platform/perfLog";
import { onceHydrated, useAppStore } from "@/store/appStore";
import { validatePinPhotos } from "@/store/photos";

function applyLanguage(): void {
  applyLanguageOverride(useAppStore.getState().languageOverride);
  // The language must be applied first, as the layout direction depends on it. Without a change of
  // direction there is no reload.
  if (!syncLayoutDirection()) return;
  layoutDirection
    .reloadApp()
    .catch((error: unknown) => console.warn("[shell] reload failed", error));
}

function checkPhotos(): void {
  const { pins, updatePin } = useAppStore.getState();
  void validatePinPhotos(pins, (id) => updatePin(id, { photoUri: null }));
}

/** What the start of the app does once, as soon as the stored state is there. */
export function useStartupEffects(): void {
  useEffect(() => onceHydrated(applyLanguage), []);
  useEffect(() => onceHydrated(checkPhotos), []);
  useEffect(() => {
    let from = getAppState();
    perfLog("LIFECYCLE", "appstate-initial", { current: from });
    return onAppStateChange((to) => {
      perfLog("LIFECYCLE", "appstate", { from, to });
      from = to;
    });
  }, []);
}
