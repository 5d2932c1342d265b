import type { StoreApi } from "zustand";
import { onAppStateChange } from "@/platform/appState";
import type { TrashActions } from "./actions/trash";
import type { StateFields } from "./fields";
import { isHydrated, onceHydrated } from "./hydration";

/** Expired pins and old trash go after loading and at each return. */
export function keepHouse<S extends StateFields & TrashActions>(store: StoreApi<S>): void {
  const sweep = () => {
    store.getState().sweepExpiredPins();
    store.getState().sweepTrash();
  };
  // After all who have waited for the state.
  void new Promise<void>((resolve) => onceHydrated(resolve)).then(sweep);
  onAppStateChange((appState) => {
    if (appState === "active" && isHydrated()) sweep();
  });
}
