import { queueAfterRestore, type RestoredBackup } from "@/store/backupQueue";
import { withEarnedTrophies } from "@/store/sanitize";
import type { SetState } from "./types";

export interface CloudActions {
  clearActiveRally: () => void;
  setRallyBoost: (until: number, requesters: string[]) => void;
  setBackupProfile: (profile: { name: string | null; photo: string | null }) => void;
  /** The next backup writes all records, and deletes none that was deleted while it was off. */
  setCloudBackupEnabled: (isOn: boolean) => void;
  /**
   * Replaces pins, groups, trails and guesses when a backup is restored. Trophies that the restored
   * guesses earn are unlocked without a toast.
   */
  importBackup: (backup: RestoredBackup) => void;
}

export function cloudActions(set: SetState): CloudActions {
  return {
    clearActiveRally: () => set({ activeRally: null }),
    setRallyBoost: (rallyBoostUntil, rallyBoostRequesters) =>
      set({ rallyBoostUntil, rallyBoostRequesters }),
    setBackupProfile: ({ name, photo }) =>
      set({ backupProfileName: name, backupProfilePhoto: photo }),
    setCloudBackupEnabled: (cloudBackupEnabled) =>
      set({ cloudBackupEnabled, backupAccount: null, backupQueue: {} }),
    importBackup: ({ pins, groups, trails, guesses, account }) =>
      set((state) => ({
        pins,
        groups,
        trails,
        guesses,
        trophies: withEarnedTrophies(state.trophies, guesses),
        ...queueAfterRestore(state, account),
      })),
  };
}
