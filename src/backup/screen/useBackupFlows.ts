import { useState } from "react";
import { reasonOf } from "@/lib/reasonOf";
import { signOutBackup } from "@/account/signOut";
import { restoreFromBackup } from "@/backup/restore";
import {
  deleteBackup,
  enableBackup,
  lookForBackup,
  type Notice,
  switchBackup,
} from "./backupFlows";

const WORK = { enabling: enableBackup, looking: lookForBackup, deleting: deleteBackup };

/** What the screen's controls do, one at a time, and what came of it. */
export function useBackupFlows() {
  const [notice, setNotice] = useState<Notice | null>(null);
  const [running, setRunning] = useState<keyof typeof WORK | null>(null);
  const [failure, setFailure] = useState<"signInFailed" | "deleteFailed" | null>(null);

  async function run(work: keyof typeof WORK): Promise<void> {
    setNotice(null);
    setFailure(null);
    setRunning(work);
    const outcome = await WORK[work]();
    setNotice(outcome.notice ?? null);
    setFailure(outcome.failure ?? null);
    setRunning(null);
  }

  function restore({ summary, switchesOn }: Notice & { kind: "restore" }): void {
    setNotice({ kind: "restored", result: restoreFromBackup(summary.raw) });
    if (switchesOn) switchBackup(true);
  }

  function signOut(): void {
    switchBackup(false);
    signOutBackup().catch((error: unknown) =>
      console.warn("[backup] signing out:", reasonOf(error)),
    );
  }

  return { notice, running, failure, run, restore, signOut, ask: setNotice };
}

export type BackupFlows = ReturnType<typeof useBackupFlows>;
