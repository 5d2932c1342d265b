import { onAuthStateChanged } from "firebase/auth";
import { auth } from "@/account/cloud";
import { reasonOf } from "@/lib/reasonOf";
import { serialPasses } from "@/lib/serialPasses";
import { onAppStateChange } from "@/platform/appState";
import { canSignIn } from "@/account/canSignIn";
import { useAppStore } from "@/store/appStore";
import { backupOf, isSameBackup } from "./collections";
import { type Ledger, loadLedger } from "./ledger";
import { restCloud } from "./restCloud";
import { writePass } from "./writePass";

/** After the last change, so that a burst of edits is one write. */
const WRITE_DELAY_MS = 3000;
const FIRST_RETRY_MS = 5000;
const LONGEST_RETRY_MS = 60_000;
/** A write that takes longer is called off when nothing may be written any more. */
const LAST_WRITE_MS = 3000;

/** What the last run still has on its way. */
let finishing: { done: Promise<unknown>; callOff: AbortController } | null = null;

/** Completes when no write is on its way any more; the backup is to be switched off before. */
export async function lastWriteEnded(): Promise<void> {
  if (!finishing) return;
  const { done, callOff } = finishing;
  const timer = setTimeout(() => callOff.abort(new Error("Called off")), LAST_WRITE_MS);
  await done;
  clearTimeout(timer);
}

/**
 * Keeps the signed-in person's backup as this phone's pins, groups, trails and guesses are. Returns
 * its stop, after which only the request that is on its way may still arrive.
 */
export function startBackupSync(): () => void {
  let stopped = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let retryMs = FIRST_RETRY_MS;
  let ledger: Ledger | null = null;
  let earlier = backupOf(useAppStore.getState());
  const callOff = new AbortController();
  const before = lastWriteEnded();

  function stillWanted(): void {
    if (stopped) throw new Error("Switched off");
  }

  const passes = serialPasses(async (isFull) => {
    await before;
    const uid = auth.currentUser?.uid;
    if (stopped || !uid || !canSignIn()) return;
    const isKnown = ledger?.uid === uid;
    if (isKnown && !isFull && isSameBackup(earlier, useAppStore.getState())) return;
    if (!isKnown) ledger = await loadLedger(uid);
    earlier = await writePass(restCloud(uid, callOff.signal), ledger!, earlier, stillWanted);
    useAppStore.getState().setBackupLastSyncedAt(Date.now());
  });

  function plan(delayMs: number, isFull = false): void {
    clearTimeout(timer);
    if (!stopped) timer = setTimeout(() => write(isFull), delayMs);
  }

  function write(isFull: boolean): void {
    clearTimeout(timer);
    const done = passes(isFull).then(
      () => {
        retryMs = FIRST_RETRY_MS;
      },
      (error: unknown) => {
        if (stopped) return;
        console.warn("[backupSync] write failed:", reasonOf(error));
        plan(retryMs, true);
        retryMs = Math.min(2 * retryMs, LONGEST_RETRY_MS);
      },
    );
    finishing = { done, callOff };
  }

  const stopStore = useAppStore.subscribe((state, previous) => {
    if (!isSameBackup(state, previous)) plan(WRITE_DELAY_MS);
  });
  const stopAppState = onAppStateChange((state) => {
    if (state !== "active") write(false);
  });
  // Also tells, right after this, who was signed in at the start.
  const stopAuth = onAuthStateChanged(auth, (user) => {
    if (user) write(true);
  });
  return () => {
    stopped = true;
    clearTimeout(timer);
    stopStore();
    stopAppState();
    stopAuth();
  };
}
