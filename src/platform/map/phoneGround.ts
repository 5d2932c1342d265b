import { LogManager } from "@maplibre/maplibre-react-native";
import { isOfflineMessage, logOffline } from "./engineLog";

/** A map that is drawn in full so soon after a failed request was drawn without what that was for. */
const SAME_ATTEMPT_MS = 1000;

const listeners = new Set<() => void>();
let failedAt = -Infinity;

/**
 * Logs the engine's network errors as plain information. They are also the only sign of tiles that
 * failed to load.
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

export function haveTilesJustFailed(): boolean {
  return performance.now() - failedAt < SAME_ATTEMPT_MS;
}
