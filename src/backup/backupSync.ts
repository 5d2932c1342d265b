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

/** After the last change, so that a burst of edits is one write. */
const WRITE_DELAY_MS = 3000;
const FIRST_RETRY_MS = 5000;
const LONGEST_RETRY_MS = 60_000;
/** A write that takes longer is called off when nothing may be written any more. */
const LAST_WRITE_MS = 3000;

/** Empty while the service is stopped. */
let listeners: (() => void)[] = [];
let timer: ReturnType<typeof setTimeout> | undefined;
let retryMs = FIRST_RETRY_MS;
let request = new AbortController();

function backupActive(): boolean {
  const { cloudBackupEnabled } = useAppStore.getState();
  const isRunning = listeners.length > 0;
  return isRunning && cloudBackupEnabled && auth.currentUser !== null && canSignIn();
}

/** Writes what has changed. A full pass also looks for what other phones have written. */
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
    retryMs = FIRST_RETRY_MS;
  } catch (error) {
    if (!backupActive()) return;
    console.warn("[backupSync] write failed:", reasonOf(error));
    scheduleSync(retryMs, true);
    retryMs = Math.min(2 * retryMs, LONGEST_RETRY_MS);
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

/** Keeps the signed-in person's backup as this phone's pins, groups, trails and guesses are. */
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
    // Also reports who is signed in at the start.
    onAuthStateChanged(auth, (user) => {
      if (user) void performSync(true);
    }),
  ];
  return stopBackupSync;
}

/** A request that is on its way may still arrive. */
export function stopBackupSync(): void {
  for (const stop of listeners) stop();
  listeners = [];
  clearTimeout(timer);
}

/** Completes when no write is on its way any more. The backup has to be switched off before. */
export async function lastWriteEnded(): Promise<void> {
  const limit = setTimeout(() => request.abort(new Error("Called off")), LAST_WRITE_MS);
  // With the backup off this writes nothing: it ends after whatever is running.
  await performSync();
  clearTimeout(limit);
}
