import type { StateFields } from "@/store/fields";
import { withEarnedTrophies } from "@/store/sanitize";
import type { SetState } from "./types";

type Backup = Pick<StateFields, "pins" | "groups" | "trails" | "guesses">;

export interface CloudActions {
  clearActiveRally: () => void;
  setRallyBoost: (until: number, requesters: string[]) => void;
  setBackupProfile: (profile: { name: string | null; photo: string | null }) => void;
  /**
   * Replaces the four collections by what was merged with the cloud. The trophies of guesses from
   * another phone come along: they were celebrated there, and the next guess must not announce them.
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
