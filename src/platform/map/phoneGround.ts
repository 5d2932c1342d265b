import { LogManager } from "@maplibre/maplibre-react-native";
import { readConnection } from "@/platform/connection";
import { isOfflineMessage, logOffline } from "./engineLog";

/** A map that finishes rendering within this time after a failed request lacks some tiles. */
const SAME_ATTEMPT_MS = 1000;
/**
 * Tiles count as loaded after this time without another failure: the engine repeats failed requests,
 * but doesn't report when one succeeds.
 */
const MIN_RECOVERY_MS = 15_000;
/** The engine doubles its pause after each failure, and a request can take some seconds to fail. */
const RECOVERY_PER_PAUSE = 2.5;

type Listener = (available: boolean) => void;

const listeners = new Set<Listener>();
let failedAt = -Infinity;
let recoveryMs = MIN_RECOVERY_MS;
let recoveryTimer: ReturnType<typeof setTimeout> | undefined;

function tellAll(available: boolean): void {
  for (const tell of listeners) tell(available);
}

function awaitRecovery(): void {
  clearTimeout(recoveryTimer);
  recoveryTimer = setTimeout(() => void checkRecovery(), recoveryMs);
}

function noteFailure(): void {
  const now = performance.now();
  const pauseMs = now - failedAt;
  failedAt = now;
  // Several tiles fail at almost the same time, so the longest pause of the outage counts.
  const isNewOutage = pauseMs > recoveryMs;
  recoveryMs = isNewOutage ? MIN_RECOVERY_MS : Math.max(recoveryMs, RECOVERY_PER_PAUSE * pauseMs);
  tellAll(false);
  awaitRecovery();
}

async function checkRecovery(): Promise<void> {
  const lastFailedAt = failedAt;
  const connection = await readConnection();
  if (listeners.size === 0 || failedAt !== lastFailedAt) return;
  // Without a network the engine requests no tiles, so none can fail: that doesn't mean recovery.
  if (connection?.isInternetReachable === false) awaitRecovery();
  else tellAll(true);
}

/**
 * Logs the engine's network errors at info level. They are also the only sign of tiles that failed
 * to load.
 */
function installMapLibreLogFilter(): void {
  LogManager.onLog((entry) => {
    if (!isOfflineMessage(entry)) return false;
    logOffline(entry);
    noteFailure();
    return true;
  });
}
installMapLibreLogFilter();

/** Calls the listener with false when a tile fails to load, and with true after the recovery. */
export function onTilesChange(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

export function hasTileFailedRecently(): boolean {
  return performance.now() - failedAt < SAME_ATTEMPT_MS;
}
