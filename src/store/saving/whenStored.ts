let storeAll: () => Promise<void> = () => Promise.resolve();

/** The one who writes the state says how to have it written. */
export function storesWith(store: () => Promise<void>): void {
  storeAll = store;
}

/** Completes when the device holds the present state, however long that takes. */
export function whenStored(): Promise<void> {
  return storeAll();
}
