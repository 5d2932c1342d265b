import { useSyncExternalStore } from "react";

let hydrated = false;
const waiting = new Set<() => unknown>();

/** Whether the stored state has been read, or found to be missing. */
export function isHydrated(): boolean {
  return hydrated;
}

/**
 * Runs the callback at once when loading has finished, else when it does. Returns the stop: it cancels
 * the call, or calls the function that the callback has returned.
 */
export function onceHydrated(callback: () => unknown): () => void {
  let result: unknown;
  const run = () => (result = callback());
  if (hydrated) run();
  else waiting.add(run);
  return () => {
    waiting.delete(run);
    if (typeof result === "function") result();
  };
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
