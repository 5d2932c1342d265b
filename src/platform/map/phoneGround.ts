import { LogManager } from "@maplibre/maplibre-react-native";
import { isOfflineMessage, logOffline } from "./engineLog";

/** A map that finishes rendering within this time after a failed request lacks some tiles. */
const SAME_ATTEMPT_MS = 1000;

const listeners = new Set<() => void>();
let failedAt = -Infinity;

/**
 * Logs the engine's network errors at info level. They are also the only sign of tiles that failed
 * to load.
 */
function installMapLibreLogFilter(): void {
  LogManager.onLog((entry) => {
    if (!isOfflineMessage(entry)) return false;
    logOffline(entry);
    failedAt = performance.now();
    for (const tell of listeners) tell();
    return true;
  });
}
installMapLibreLogFilter();

export function onTilesFailed(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function hasTileFailedRecently(): boolean {
  return performance.now() - failedAt < SAME_ATTEMPT_MS;
}
