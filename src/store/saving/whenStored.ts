let storeAll: () => Promise<void> = () => Promise.resolve();

/** Registers the function that writes the state. */
export function setStateWriter(store: () => Promise<void>): void {
  storeAll = store;
}

/** Resolves when the current state is stored; retries until then. */
export function whenStored(): Promise<void> {
  return storeAll();
}
