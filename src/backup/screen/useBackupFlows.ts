import { useState } from "react";
import { auth } from "@/account/cloud";
import { deleteBackupAccount } from "@/account/deleteAccount";
import { reasonOf } from "@/lib/reasonOf";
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
import { useAppStore } from "@/store/appStore";

interface PendingRestore {
  summary: RemoteBackupSummary;
  /** The question came up while the backup was being switched on. */
  fromEnable: boolean;
}

/** What a dialog asks or tells. */
export type Notice =
  | ({ kind: "restore" } & PendingRestore)
  | { kind: "restored"; result: RestoreResult }
  | { kind: "none" | "unreadable" | "delete" | "deleted" };

/** How a flow ended: with a dialog, an error on the screen, or nothing to say. */
interface Outcome {
  notice?: Notice;
  error?: "cloudBackup.signInError" | "cloudBackup.deleteError";
}

export const setBackup = (isOn: boolean) => useAppStore.getState().setCloudBackupEnabled(isOn);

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

/** Asks before it switches the backup on if the cloud has something that this phone lacks. */
export async function runEnableFlow(): Promise<Outcome> {
  // Still on if only the sign-in was lost; nothing is written before the question is answered.
  const wasOn = useAppStore.getState().cloudBackupEnabled;
  setBackup(false);
  try {
    if (!auth.currentUser) await signInForBackup("google");
  } catch (error) {
    setBackup(wasOn);
    return failed(error, "cloudBackup.signInError");
  }
  const notice = await findBackup(true);
  const hasQuestion = notice.kind === "restore" && addsSomething(notice.summary.raw);
  if (hasQuestion || notice.kind === "unreadable") return { notice };
  setBackup(true);
  return {};
}

const handleManualRestore = async (): Promise<Outcome> => ({ notice: await findBackup(false) });

async function handleDelete(): Promise<Outcome> {
  const wasOn = useAppStore.getState().cloudBackupEnabled;
  // A write that arrived after the deletion would bring the backup back.
  setBackup(false);
  try {
    await lastWriteEnded();
    await deleteBackupAccount();
  } catch (error) {
    setBackup(wasOn);
    return failed(error, "cloudBackup.deleteError");
  }
  useAppStore.setState({ backupLastSyncedAt: null, backupBase: null, backupChanges: {} });
  return { notice: { kind: "deleted" } };
}

const FLOWS = { enabling: runEnableFlow, looking: handleManualRestore, deleting: handleDelete };

/** What the screen's controls do, one at a time, and what came of it. */
export function useBackupFlows() {
  const [running, setRunning] = useState<keyof typeof FLOWS | null>(null);
  const [{ notice, error }, setOutcome] = useState<Outcome>({});

  async function run(flow: keyof typeof FLOWS): Promise<void> {
    setOutcome({});
    setRunning(flow);
    setOutcome(await FLOWS[flow]());
    setRunning(null);
  }

  function restore({ summary, fromEnable }: PendingRestore): void {
    setOutcome({ notice: { kind: "restored", result: restoreFromBackup(summary.raw) } });
    if (fromEnable) setBackup(true);
  }

  function handleSignOut(): void {
    setBackup(false);
    signOutBackup().catch((reason: unknown) =>
      console.warn("[backup] signing out:", reasonOf(reason)),
    );
  }

  return {
    running,
    notice,
    error,
    run,
    restore,
    handleSignOut,
    confirmDelete: () => setOutcome({ notice: { kind: "delete" } }),
    closeNotice: () => setOutcome({}),
  };
}

export type BackupFlows = ReturnType<typeof useBackupFlows>;
