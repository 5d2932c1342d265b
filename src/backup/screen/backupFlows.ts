import { auth } from "@/account/cloud";
import { deleteBackupAccount } from "@/account/deleteAccount";
import { reasonOf } from "@/lib/reasonOf";
import { SignInCancelledError, signInForBackup } from "@/account/signIn";
import { lastWriteEnded } from "@/backup/backupSync";
import {
  addsSomething,
  fetchRemoteBackup,
  type RemoteBackupSummary,
  type RestoreResult,
} from "@/backup/restore";
import { useAppStore } from "@/store/appStore";

/** What the screen asks or tells in a dialog. */
export type Notice =
  | { kind: "restore"; summary: RemoteBackupSummary; switchesOn: boolean }
  | { kind: "restored"; result: RestoreResult }
  | { kind: "none" | "unreadable" | "delete" | "deleted" };

/** How something ended: with a dialog, with a line on the screen, or without a word. */
interface Outcome {
  notice?: Notice;
  failure?: "signInFailed" | "deleteFailed";
}

export const switchBackup = (isOn: boolean) => useAppStore.getState().setCloudBackupEnabled(isOn);

function failed(error: unknown, failure: Outcome["failure"]): Outcome {
  if (error instanceof SignInCancelledError) return {};
  console.warn(`[backup] ${failure}:`, reasonOf(error));
  return { failure };
}

function unreadable(error: unknown): Outcome {
  console.warn("[backup] not read:", reasonOf(error));
  return { notice: { kind: "unreadable" } };
}

/**
 * Signs in where nobody is, and switches the backup on, unless the cloud has something that this phone
 * lacks: then the person is asked first, and until they want it back nothing is written there.
 */
export async function enableBackup(): Promise<Outcome> {
  // Still on if only the sign-in was lost; nothing is written before the question is answered.
  const wasOn = useAppStore.getState().cloudBackupEnabled;
  switchBackup(false);
  try {
    if (!auth.currentUser) await signInForBackup();
  } catch (error) {
    switchBackup(wasOn);
    return failed(error, "signInFailed");
  }
  try {
    const summary = await fetchRemoteBackup();
    if (summary && addsSomething(summary.raw)) {
      return { notice: { kind: "restore", summary, switchesOn: true } };
    }
  } catch (error) {
    return unreadable(error);
  }
  switchBackup(true);
  return {};
}

export async function lookForBackup(): Promise<Outcome> {
  try {
    const summary = await fetchRemoteBackup();
    return { notice: summary ? { kind: "restore", summary, switchesOn: false } : { kind: "none" } };
  } catch (error) {
    return unreadable(error);
  }
}

/** Nothing may be written any more once the deleting begins; if it fails, all is as it was. */
export async function deleteBackup(): Promise<Outcome> {
  const wasOn = useAppStore.getState().cloudBackupEnabled;
  switchBackup(false);
  try {
    await lastWriteEnded();
    await deleteBackupAccount();
    useAppStore.setState({ backupLastSyncedAt: null, backupBase: null, backupChanges: {} });
    return { notice: { kind: "deleted" } };
  } catch (error) {
    switchBackup(wasOn);
    return failed(error, "deleteFailed");
  }
}
