import type { StateFields } from "@/store/fields";
import { withEarnedTrophies } from "@/store/sanitize";
import type { SetState } from "./types";

type Backup = Pick<StateFields, "pins" | "groups" | "trails" | "guesses">;

export interface CloudActions {
  clearActiveRally: () => void;
  setRallyBoost: (until: number, requesters: string[]) => void;
  setBackupProfile: (profile: { name: string | null; photo: string | null }) => void;
  /**
   * Replaces the four collections by the result of a merge with the cloud. Trophies for guesses
   * made on another phone are added without a notice.
   */
  importBackup: (backup: Backup) => void;
}

export function cloudActions(set: SetState): CloudActions {
  return {
    clearActiveRally: () => set({ activeRally: null }),
    setRallyBoost: (rallyBoostUntil, rallyBoostRequesters) =>
      set({ rallyBoostUntil, rallyBoostRequesters }),
    setBackupProfile: ({ name, photo }) =>
      set({ backupProfileName: name, backupProfilePhoto: photo }),
    importBackup: ({ pins, groups, trails, guesses }) =>
      set(({ trophies }) => ({
        pins,
        groups,
        trails,
        guesses,
        trophies: withEarnedTrophies(trophies, guesses),
      })),
  };
}
