import { useEffect, useRef, useState } from "react";
import { deleteBackupAccount } from "@/account/deleteAccount";
import { SignInCancelledError, signInForBackup } from "@/account/signIn";
import { signOutBackup } from "@/account/signOut";
import { lastWriteEnded } from "@/backup/backupSync";
import {
  addsSomething,
  fetchRemoteBackup,
  type RemoteBackupSummary,
  restoreFromBackup,
  type RestoreResult,
} from "@/backup/restore";
import { auth } from "@/cloud/client";
import { reasonOf } from "@/lib/reasonOf";
import { useAppStore } from "@/store/appStore";

interface PendingRestore {
  summary: RemoteBackupSummary;
  /** Whether the backup is switched on after the answer. */
  fromEnable: boolean;
}

/** Content of the dialog. */
export type Notice =
  | ({ kind: "restore" } & PendingRestore)
  | { kind: "restored"; result: RestoreResult }
  | { kind: "none" | "unreadable" | "delete" | "deleted" };

/** Result of a flow: a dialog, an error on the screen, or nothing to show. */
interface Outcome {
  notice?: Notice;
  error?: "cloudBackup.signInError" | "cloudBackup.deleteError";
}

const setBackup = (isOn: boolean) => useAppStore.getState().setCloudBackupEnabled(isOn);

/** Switches the backup off or back on for the time of an action, and keeps its queue. */
const suspendBackup = () => useAppStore.setState({ cloudBackupEnabled: false });
const resumeBackup = (wasOn: boolean) => useAppStore.setState({ cloudBackupEnabled: wasOn });

function failed(reason: unknown, error: Outcome["error"]): Outcome {
  if (reason instanceof SignInCancelledError) return {};
  console.warn(`[backup] ${error}:`, reasonOf(reason));
  return { error };
}

async function findBackup(fromEnable: boolean): Promise<Notice> {
  try {
    const summary = await fetchRemoteBackup();
    return summary ? { kind: "restore", summary, fromEnable } : { kind: "none" };
  } catch (error) {
    console.warn("[backup] not read:", reasonOf(error));
    return { kind: "unreadable" };
  }
}

/** Switches the backup on. If it has records that this device lacks, asks first whether to restore them. */
export async function runEnableFlow(): Promise<Outcome> {
  // The setting may be on without a signed-in user. Switched off until the user has answered, so
  // that nothing is written before.
  const wasOn = useAppStore.getState().cloudBackupEnabled;
  suspendBackup();
  try {
    if (!auth.currentUser) await signInForBackup("google");
  } catch (error) {
    resumeBackup(wasOn);
    return failed(error, "cloudBackup.signInError");
  }
  const notice = await findBackup(true);
  const hasQuestion = notice.kind === "restore" && addsSomething(notice.summary.raw);
  if (hasQuestion || notice.kind === "unreadable") return { notice };
  setBackup(true);
  return {};
}

const handleManualRestore = async (): Promise<Outcome> => ({ notice: await findBackup(false) });

export async function handleDelete(): Promise<Outcome> {
  const wasOn = useAppStore.getState().cloudBackupEnabled;
  // A write after the deletion would create the backup again.
  suspendBackup();
  try {
    await lastWriteEnded();
    await deleteBackupAccount();
  } catch (error) {
    resumeBackup(wasOn);
    return failed(error, "cloudBackup.deleteError");
  }
  useAppStore.getState().setBackupLastSyncedAt(null);
  return { notice: { kind: "deleted" } };
}

const FLOWS = { enabling: runEnableFlow, looking: handleManualRestore, deleting: handleDelete };

/** Answers the question whether to restore a backup with "Not now", if it is open. */
function declineRestore(notice: Notice | undefined): void {
  if (notice?.kind === "restore" && notice.fromEnable) setBackup(true);
}

/** The actions of the screen, of which one runs at a time, and their result. */
export function useBackupFlows() {
  const [running, setRunning] = useState<keyof typeof FLOWS | null>(null);
  const [{ notice, error }, setOutcome] = useState<Outcome>({});
  const hasLeft = useRef(false);
  useEffect(() => {
    hasLeft.current = false;
    return () => {
      hasLeft.current = true;
    };
  }, []);

  async function run(flow: keyof typeof FLOWS): Promise<void> {
    setOutcome({});
    setRunning(flow);
    const outcome = await FLOWS[flow]();
    if (hasLeft.current) return declineRestore(outcome.notice);
    setOutcome(outcome);
    setRunning(null);
  }

  function handleToggle(isOn: boolean): void {
    if (isOn) void run("enabling");
    else setBackup(false);
  }

  function restore({ summary, fromEnable }: PendingRestore): void {
    // Comes first: a new backup then gets this phone's own records, but not the restored ones again.
    if (fromEnable) setBackup(true);
    setOutcome({ notice: { kind: "restored", result: restoreFromBackup(summary.raw) } });
  }

  function closeNotice(): void {
    declineRestore(notice);
    setOutcome({});
  }

  function handleSignOut(): void {
    setBackup(false);
    // It isn't the time of the next account's backup.
    useAppStore.getState().setBackupLastSyncedAt(null);
    signOutBackup().catch((reason: unknown) =>
      console.warn("[backup] signing out:", reasonOf(reason)),
    );
  }

  return {
    running,
    notice,
    error,
    run,
    handleToggle,
    restore,
    handleSignOut,
    confirmDelete: () => setOutcome({ notice: { kind: "delete" } }),
    closeNotice,
  };
}

export type BackupFlows = ReturnType<typeof useBackupFlows>;
