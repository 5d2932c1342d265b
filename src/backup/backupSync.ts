import { shallow } from "zustand/shallow";
import { onAuthStateChanged } from "firebase/auth";
import { auth } from "@/account/cloud";
import { canSignIn } from "@/account/canSignIn";
import { reasonOf } from "@/lib/reasonOf";
import { serialPasses } from "@/lib/serialPasses";
import { onAppStateChange } from "@/platform/appState";
import { useAppStore } from "@/store/appStore";
import { COLLECTIONS } from "@/store/backupChanges";
import { backupCloud } from "./cloud";
import { writePass } from "./writePass";

/** Debounce of edits. */
const WRITE_DELAY_MS = 3000;
/** The delay doubles with each failed write, up to the maximum. */
const MIN_RETRY_DELAY_MS = 5000;
const MAX_RETRY_DELAY_MS = 60_000;
/** After this time a write is aborted if the backup has been switched off. */
const LAST_WRITE_TIMEOUT_MS = 3000;

/** Empty while the service is stopped. */
let listeners: (() => void)[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;
let retryDelayMs = MIN_RETRY_DELAY_MS;
let request = new AbortController();

function backupActive(): boolean {
  const { cloudBackupEnabled } = useAppStore.getState();
  const isRunning = listeners.length > 0;
  return isRunning && cloudBackupEnabled && auth.currentUser !== null && canSignIn();
}

/** Merges and writes changes. Only a full pass looks for those of other devices if there are none here. */
const performSync = serialPasses(async (isFull) => {
  const uid = auth.currentUser?.uid;
  if (!uid || !backupActive()) return;
  const { backupBase, backupChanges, setBackupLastSyncedAt } = useAppStore.getState();
  const hasChanges = backupBase?.uid !== uid || Object.keys(backupChanges).length > 0;
  if (!isFull && !hasChanges) return;

  request = new AbortController();
  const ensureActive = () => {
    if (!backupActive() || auth.currentUser?.uid !== uid) throw new Error("Switched off");
  };
  try {
    await writePass(backupCloud(uid, request.signal), uid, ensureActive);
    setBackupLastSyncedAt(Date.now());
    retryDelayMs = MIN_RETRY_DELAY_MS;
  } catch (error) {
    if (!backupActive()) return;
    console.warn("[backupSync] write failed:", reasonOf(error));
    scheduleSync(retryDelayMs, true);
    retryDelayMs = Math.min(2 * retryDelayMs, MAX_RETRY_DELAY_MS);
  }
});

function scheduleSync(delayMs = WRITE_DELAY_MS, isFull = false): void {
  clearTimeout(timer);
  timer = setTimeout(() => performSync(isFull), delayMs);
}

function flushNow(): void {
  clearTimeout(timer);
  void performSync();
}

/** Writes the pins, groups, trails and guesses to the user's backup whenever they change. */
export function startBackupSync(): () => void {
  if (listeners.length > 0) return stopBackupSync;
  listeners = [
    useAppStore.subscribe(
      (state) => COLLECTIONS.map((name) => state[name]),
      () => scheduleSync(),
      { equalityFn: shallow },
    ),
    onAppStateChange((appState) => {
      if (appState !== "active") flushNow();
    }),
    // Also called with the current user at the start.
    onAuthStateChanged(auth, (user) => {
      if (user) void performSync(true);
    }),
  ];
  return stopBackupSync;
}

/** Stops the backup. A request that is already sent may still arrive. */
export function stopBackupSync(): void {
  for (const stop of listeners) stop();
  listeners = [];
  clearTimeout(timer);
}

/** Resolves when the last write has ended. The backup must be switched off before. */
export async function lastWriteEnded(): Promise<void> {
  const limit = setTimeout(() => request.abort(new Error("Aborted")), LAST_WRITE_TIMEOUT_MS);
  // Passes run one after another, and with the backup off this one writes nothing.
  await performSync();
  clearTimeout(limit);
}
