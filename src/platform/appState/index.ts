/*
 * Narrows React Native's app status to the app's own three states. Reading and subscribing both go
 * through toAppState, so a listener gets the same value that getAppState would give for that
 * status.
 */
import { AppState as NativeAppState } from "react-native";
import type { AppLifecycle, AppState } from "./types";

export type { AppState } from "./types";

/** Treats an unknown status, as can occur at process start, as active. */
function toAppState(status: string | null | undefined): AppState {
  return status === "background" || status === "inactive" ? status : "active";
}

export const getAppState: AppLifecycle["getAppState"] = () =>
  toAppState(NativeAppState.currentState);

export const onAppStateChange: AppLifecycle["onAppStateChange"] = (listener) => {
  const subscription = NativeAppState.addEventListener("change", (status) =>
    listener(toAppState(status)),
  );
  return () => subscription.remove();
};
