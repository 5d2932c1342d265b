/*
 * Resolves an id to the place being guessed and the bearing model that scores it. A pin is looked
 * up first, then a landmark, and both take the model set in the store. A country is found only
 * while its round is active and takes the model kept in that round, so changing the setting
 * doesn't affect a running round.
 */
import { useMemo } from "react";
import { getCountryByCode, getCountryTargetById } from "@/game/countries/catalogue";
import type { Country } from "@/game/countries/types";
import { getLandmarkById } from "@/game/landmarks/landmarks";
import { countryCodeOf } from "@/rules/guessTargets";
import type { BearingModel } from "@/rules/types";
import { useAppStore } from "@/store/appStore";
import type { ActiveCountryRound, Pin } from "@/store/types";

export interface GuessTarget extends Pick<
  Pin,
  "id" | "name" | "latitude" | "longitude" | "category" | "photoUri"
> {
  model: BearingModel;
  /** Countries only. */
  round?: Pick<ActiveCountryRound, "difficulty"> & { country: Country };
}

/** A pin, a landmark or the country of the current round; null for any other id. */
export function useGuessTarget(id: string): GuessTarget | null {
  const pin = useAppStore(({ pins }) => pins.find((one) => one.id === id));
  // Returns the stored round itself, not a new object, so the selected value stays the same until
  // the round changes.
  const round = useAppStore(({ activeRound }) =>
    activeRound && activeRound.code === countryCodeOf(id) ? activeRound : null,
  );
  const ownModel = useAppStore(({ guessBearingModel }) => guessBearingModel);
  return useMemo(() => {
    const place = pin ?? getLandmarkById(id);
    if (place) return targetOf(place, ownModel);
    const country = round && getCountryByCode(round.code);
    const target = country && getCountryTargetById(id);
    if (!round || !target) return null;
    return {
      ...targetOf(target, round.bearingModel),
      round: { difficulty: round.difficulty, country },
    };
  }, [id, pin, round, ownModel]);
}

/**
 * Picks the fields one by one, which keeps a stored pin's other fields out of the target.
 */
function targetOf(place: Omit<GuessTarget, "model">, model: BearingModel): GuessTarget {
  const { id, name, latitude, longitude, category, photoUri } = place;
  return { id, name, latitude, longitude, category, photoUri, model };
}
