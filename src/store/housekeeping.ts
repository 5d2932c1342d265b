import type { StoreApi } from "zustand";
import { onAppStateChange } from "@/platform/appState";
import type { TrashActions } from "./actions/trash";
import type { StateFields } from "./fields";
import { isHydrated } from "./hydration";

/** Expired pins and old trash go after loading and at each return. */
export function keepHouse<S extends StateFields & TrashActions>(
  store: StoreApi<S>,
  loaded: Promise<void>,
): void {
  const sweep = () => {
    store.getState().sweepExpiredPins();
    store.getState().sweepTrash();
  };
  void loaded.then(sweep);
  onAppStateChange((appState) => {
    if (appState === "active" && isHydrated()) sweep();
  });
}
