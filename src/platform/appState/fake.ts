/*
 * Keeps the app state in memory for tests. setAppState stores the new state before it calls the
 * listeners, so getAppState already returns it inside a listener.
 */
import type { AppLifecycle, AppState } from "./types";

export type { AppState } from "./types";

let state: AppState = "active";
/**
 * As a set, it calls a listener that was added twice only once.
 */
const listeners = new Set<(state: AppState) => void>();

export const getAppState: AppLifecycle["getAppState"] = () => state;

export const onAppStateChange: AppLifecycle["onAppStateChange"] = (listener) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/** For tests: simulates an app state change by the system. */
export function setAppState(next: AppState): void {
  state = next;
  for (const listener of listeners) listener(next);
}
