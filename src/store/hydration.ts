import { useSyncExternalStore } from "react";

let hydrated = false;
const waiting = new Set<() => unknown>();

/** Whether loading the stored state has finished. */
export function isHydrated(): boolean {
  return hydrated;
}

/**
 * Runs the callback once the stored state has loaded. The returned function cancels it, or calls the
 * clean-up function that the callback returned.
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

/** Marks loading as finished, for the rest of the process. */
export function markHydrated(): void {
  hydrated = true;
  const callbacks = [...waiting];
  waiting.clear();
  for (const callback of callbacks) {
    try {
      callback();
    } catch (error) {
      // An error in one callback must not keep the others from running.
      console.error("[store] after loading", error);
    }
  }
}

export function usePersistHydrated(): boolean {
  return useSyncExternalStore(onceHydrated, isHydrated);
}
