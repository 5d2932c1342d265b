import type { StoreApi } from "zustand";
import { onAppStateChange } from "@/platform/appState";
import type { TrashActions } from "./actions/trash";
import type { StateFields } from "./fields";
import { isHydrated, onceHydrated } from "./hydration";

/**
 * Deletes expired pins and old trash after loading and at each return to the foreground. `sync` resolves
 * once the state has the changes of other windows, which may have kept a pin longer.
 */
export function startSweeps<S extends StateFields & TrashActions>(
  store: StoreApi<S>,
  sync: () => Promise<void>,
): void {
  const sweep = () => {
    store.getState().sweepExpiredPins();
    store.getState().sweepTrash();
  };
  // Runs after all other callbacks that wait for the state.
  void new Promise<void>((resolve) => onceHydrated(resolve)).then(sweep);
  onAppStateChange((appState) => {
    if (appState === "active" && isHydrated()) void sync().then(sweep, () => {});
  });
}
