/*
 * Combines the summary of the aim with the shown position into a guess, stores it and keeps the
 * result for the screen. Storing comes first, then the end of a country round, then the trophies,
 * which are judged from the stored guesses.
 */
import { useRef, useState } from "react";
import type { LatLng } from "@/geo/types";
import { shownLocation } from "@/location/shownLocation";
import { evaluateTrophies } from "@/rules/trophies";
import { useAppStore } from "@/store/appStore";
import type { Guess } from "@/store/types";
import { hapticActionLink } from "@/theme/haptics";
import type { Aim } from "./aim";
import { makeGuess } from "./guess";
import type { GuessTarget } from "./useGuessTarget";

export interface GuessResult {
  guess: Guess;
  target: GuessTarget;
  /** Where the user stood. */
  origin: LatLng;
}

/** Null if no guess could be made. */
export type LockIn = (target: GuessTarget, aim: Aim) => GuessResult | null;

/** Makes and stores the guess, once per visit of the screen. */
export function useLockIn(): {
  result: GuessResult | null;
  lockIn: LockIn;
} {
  const [result, setResult] = useState<GuessResult | null>(null);
  // A ref changes at once, so a second tap before the next render is already refused.
  const isMade = useRef(false);

  function lockIn(target: GuessTarget, aim: Aim): GuessResult | null {
    const store = useAppStore.getState();
    const user = shownLocation();
    const heading = aim.summary(performance.now());
    // A failed attempt returns before `isMade` is set, so the user can try again.
    if (isMade.current || !user || !heading) return null;
    const guess = makeGuess({ target, user, heading });
    if (!guess) return null;
    isMade.current = true;
    store.addGuess(guess);
    if (target.round) store.completeCountryRound();
    // Reads the state afresh because `store` was taken before the guess was added.
    store.unlockTrophies(evaluateTrophies(useAppStore.getState().guesses));
    hapticActionLink();
    const { latitude, longitude } = user;
    const made = { guess, target, origin: { latitude, longitude } };
    setResult(made);
    return made;
  }
  return { result, lockIn };
}
