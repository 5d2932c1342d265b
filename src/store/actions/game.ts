/*
 * Runs the guessing game's state: the drawn country round, the stored guesses and the trophies
 * with their toasts. A round can be swapped while the day has redraws left, and completing it
 * clears it and raises the lifetime count. Unlocking trophies also queues their toasts, which wait
 * in a list until they are dismissed by key.
 */
import { localDayKey } from "@/rules/dayKeys";
import { redrawsLeft } from "@/rules/redraws";
import type { StateFields } from "@/store/fields";
import type { ActiveCountryRound, Guess, TrophyToastEntry } from "@/store/types";
import type { GetState, SetState } from "./types";

export interface GameActions {
  addGuess: (guess: Guess) => void;
  clearGuesses: () => void;
  /** Replaces the drawn country; false when the day's redraws are used up or none is drawn. */
  useRedraw: (round: ActiveCountryRound) => boolean;
  completeCountryRound: () => void;
  /** Unlocks new trophies, queues their notices and returns their ids. */
  unlockTrophies: (ids: string[]) => string[];
  showTrophyToast: (entry: TrophyToastEntry) => void;
  dismissTrophyToast: (key: string) => void;
}

export function gameActions(set: SetState, get: GetState<StateFields>): GameActions {
  return {
    addGuess: (guess) => set(({ guesses }) => ({ guesses: [...guesses, guess] })),
    clearGuesses: () => set({ guesses: [] }),

    useRedraw(round) {
      const { activeRound, redrawsDay, redrawsUsed } = get();
      const now = Date.now();
      // Checked before any write, so a refused redraw changes neither the round nor the day's
      // count.
      if (!activeRound || redrawsLeft({ redrawsDay, redrawsUsed }, now) === 0) return false;
      const today = localDayKey(now);
      // The count belongs to redrawsDay: with 1 used today this stores 2, while on a new day it
      // stores 1. The replaced country joins the excluded codes of the old round, and this list
      // overrides the one in `round`.
      set({
        redrawsDay: today,
        redrawsUsed: redrawsDay === today ? redrawsUsed + 1 : 1,
        activeRound: {
          ...round,
          excludedCodes: [...activeRound.excludedCodes, activeRound.code],
        },
      });
      return true;
    },

    completeCountryRound: () =>
      set(({ lifetimeCountryRounds }) => ({
        activeRound: null,
        lifetimeCountryRounds: lifetimeCountryRounds + 1,
      })),

    unlockTrophies(ids) {
      const unlockedAt = Date.now();
      const { trophies, trophyToasts } = get();
      // The Set drops repeats within one call, and a known trophy keeps its first unlock time:
      // with b unlocked, [a, a, b] gives [a].
      const fresh = [...new Set(ids)].filter((id) => !(id in trophies));
      if (fresh.length === 0) return [];
      set({
        trophies: { ...trophies, ...Object.fromEntries(fresh.map((id) => [id, { unlockedAt }])) },
        trophyToasts: [
          ...trophyToasts,
          ...fresh.map((trophyId) => ({ key: `${trophyId}-${unlockedAt}`, trophyId })),
        ],
      });
      return fresh;
    },

    showTrophyToast: (entry) =>
      set(({ trophyToasts }) => ({ trophyToasts: [...trophyToasts, entry] })),
    dismissTrophyToast: (key) =>
      set(({ trophyToasts }) => ({
        trophyToasts: trophyToasts.filter((entry) => entry.key !== key),
      })),
  };
}
