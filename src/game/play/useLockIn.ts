import { useRef, useState } from "react";
import { candidateFrom } from "@/game/countries/candidates";
import type { LatLng } from "@/geo/types";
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

/** Null when nothing could be made of it. */
export type LockIn = (target: GuessTarget, aim: Aim) => GuessResult | null;

/** Makes the one guess of a visit to the screen, and remembers what came of it. */
export function useLockIn(): {
  result: GuessResult | null;
  lockIn: LockIn;
} {
  const [result, setResult] = useState<GuessResult | null>(null);
  const isMade = useRef(false);

  function lockIn(target: GuessTarget, aim: Aim): GuessResult | null {
    const { sharedUserLocation: user, ...store } = useAppStore.getState();
    const heading = aim.summary(performance.now());
    if (isMade.current || !user || !heading) return null;
    const { round } = target;
    // Since the draw the user may have travelled: what counts is how the country lies from here.
    const seen = round && candidateFrom(user, round.country, target.model);
    if (round && !seen) return null;
    isMade.current = true;

    const guess = makeGuess({
      targetId: target.id,
      target,
      user,
      heading,
      model: target.model,
      country: round && seen ? { arc: seen.arc, difficulty: round.difficulty } : undefined,
    });
    store.addGuess(guess);
    if (round) store.completeCountryRound();
    store.unlockTrophies(evaluateTrophies(useAppStore.getState().guesses));
    hapticActionLink();
    const { latitude, longitude } = user;
    const made = { guess, target, origin: { latitude, longitude } };
    setResult(made);
    return made;
  }
  return { result, lockIn };
}
