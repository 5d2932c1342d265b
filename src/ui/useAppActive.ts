import { useSyncExternalStore } from "react";
import { getAppState, onAppStateChange } from "@/platform/appState";

/** False while the app is in the background or covered by the system. */
export function useAppActive(): boolean {
  return useSyncExternalStore(onAppStateChange, () => getAppState() === "active");
}
