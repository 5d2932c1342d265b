import { AppState as NativeAppState } from "react-native";
import type { AppLifecycle, AppState } from "./types";

export type { AppState } from "./types";

/** A process that has just started may not know its state yet; its first screen is coming up. */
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
