/*
 * Derives the app state from the page's visibility, so "inactive" never occurs here.
 */
import type { AppLifecycle } from "./types";

export type { AppState } from "./types";

export const getAppState: AppLifecycle["getAppState"] = () =>
  document.visibilityState === "hidden" ? "background" : "active";

export const onAppStateChange: AppLifecycle["onAppStateChange"] = (listener) => {
  // Kept in a constant because removeEventListener needs the same function that was added.
  const report = () => listener(getAppState());
  document.addEventListener("visibilitychange", report);
  return () => document.removeEventListener("visibilitychange", report);
};
