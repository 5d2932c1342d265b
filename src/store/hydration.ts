import { useSyncExternalStore } from "react";

let hydrated = false;
const waiting = new Set<() => void>();

/** Whether the stored state has been read, or found to be missing. */
export function isHydrated(): boolean {
  return hydrated;
}

/** Runs at once when loading has finished, else when it does; returns the way to call it off. */
export function onceHydrated(callback: () => void): () => void {
  if (hydrated) {
    callback();
    return () => {};
  }
  // Its own function, so that a callback given twice runs twice.
  const run = () => callback();
  waiting.add(run);
  return () => waiting.delete(run);
}

/** Raises the flag for the life of the process. */
export function markHydrated(): void {
  hydrated = true;
  const callbacks = [...waiting];
  waiting.clear();
  for (const callback of callbacks) {
    try {
      callback();
    } catch (error) {
      // One that fails must not keep the others waiting for ever.
      console.error("[store] after loading", error);
    }
  }
}

export function usePersistHydrated(): boolean {
  return useSyncExternalStore(onceHydrated, isHydrated);
}
