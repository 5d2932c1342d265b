import type { StoreApi } from "zustand";
import { setDistancePrecision } from "@/geo/format";
import { onAppStateChange } from "@/platform/appState";
import type { TrashActions } from "./actions/trash";
import type { StateFields } from "./fields";
import { isHydrated } from "./hydration";

/** Hands a field to the module that works with it, now and at every change. */
function mirror<S extends StateFields, K extends keyof StateFields>(
  store: StoreApi<S>,
  field: K,
  tell: (value: StateFields[K]) => void,
): void {
  tell(store.getState()[field]);
  store.subscribe((state, previous) => {
    if (!Object.is(state[field], previous[field])) tell(state[field]);
  });
}

/** Module flags follow the state; expired pins and old trash go after loading and at each return. */
export function keepHouse<S extends StateFields & TrashActions>(
  store: StoreApi<S>,
  loaded: Promise<void>,
): void {
  mirror(store, "preciseDistance", setDistancePrecision);

  const sweep = () => {
    store.getState().sweepExpiredPins();
    store.getState().sweepTrash();
  };
  void loaded.then(sweep);
  onAppStateChange((appState) => {
    if (appState === "active" && isHydrated()) sweep();
  });
}
