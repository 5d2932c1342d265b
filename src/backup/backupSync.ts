import { onAuthStateChanged } from "firebase/auth";
import { canSignIn } from "@/account/canSignIn";
import { auth } from "@/cloud/client";
import { reasonOf } from "@/lib/reasonOf";
import { serialPasses } from "@/lib/serialPasses";
import { onAppStateChange } from "@/platform/appState";
import { withWindowLock } from "@/platform/windowLock";
import { useAppStore } from "@/store/appStore";
import { backupCloud } from "./cloud";
import { writePass } from "./writePass";

/** Debounce of edits. */
const WRITE_DELAY_MS = 3000;
/** The delay doubles with each failed write, up to the maximum. */
const MIN_RETRY_DELAY_MS = 5000;
const MAX_RETRY_DELAY_MS = 60_000;
/** After this time a write is aborted if the backup has been switched off. */
const LAST_WRITE_TIMEOUT_MS = 3000;

/**
 * Age at which `backupLastSyncedAt` is renewed although there is nothing to write, if the account can be reached.
 */
const CONFIRM_AFTER_MS = 86_400_000;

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

async function writeChanges(): Promise<void> {
  const uid = auth.currentUser?.uid;
  if (!uid || !backupActive()) return;
  const { backupAccount, backupQueue, backupLastSyncedAt, setBackupLastSyncedAt } =
    useAppStore.getState();
  const isComplete = backupAccount === uid && Object.keys(backupQueue).length === 0;
  const isOld = backupLastSyncedAt !== null && Date.now() - backupLastSyncedAt >= CONFIRM_AFTER_MS;
  if (isComplete && !isOld) return;

  request = new AbortController();
  const ensureActive = () => {
    if (!backupActive() || auth.currentUser?.uid !== uid) throw new Error("Switched off");
  };
  try {
    await writePass(backupCloud(uid, request.signal), uid, ensureActive);
    ensureActive();
    if (isComplete) setBackupLastSyncedAt(Date.now());
    retryDelayMs = MIN_RETRY_DELAY_MS;
  } catch (error) {
    if (isComplete || !backupActive()) return;
    console.warn("[backupSync] write failed:", reasonOf(error));
    scheduleSync(retryDelayMs);
    retryDelayMs = Math.min(2 * retryDelayMs, MAX_RETRY_DELAY_MS);
  }
}

const performSync = serialPasses(async () => {
  // If two windows wrote at once, the older state of a record could arrive last.
  if (backupActive()) await withWindowLock("backup", writeChanges);
});

function scheduleSync(delayMs = WRITE_DELAY_MS): void {
  clearTimeout(timer);
  timer = setTimeout(performSync, delayMs);
}

function flushNow(): void {
  clearTimeout(timer);
  void performSync();
}

/**
 * Writes the pins, groups, trails and guesses to the user's backup whenever they change. The returned function stops
 * this, unless it was started again since: Android can open a new window before it closes the old one.
 */
export function startBackupSync(): () => void {
  stopBackupSync();
  const own = [
    useAppStore.subscribe(
      (state) => state.backupQueue,
      () => scheduleSync(),
    ),
    onAppStateChange((appState) => {
      if (appState !== "active") flushNow();
    }),
    // Also called with the current user at the start.
    onAuthStateChanged(auth, (user) => {
      useAppStore.getState().setBackupSignedOut(user === null);
      if (user) void performSync();
    }),
  ];
  listeners = own;
  return () => {
    if (listeners === own) stopBackupSync();
  };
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
