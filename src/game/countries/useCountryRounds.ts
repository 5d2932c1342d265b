/*
 * Ties the country rounds in the store to the user's position for the panel that shows them. The
 * position is rounded and held steady first, then it feeds the search for candidates and a fresh
 * look at the drawn country. The three actions share one random pick and differ in what they do
 * with its result: start a round, spend a redraw, or replace a country that can't be played from
 * here.
 */
import { useIsFocused } from "expo-router/react-navigation";
import { useMemo, useState } from "react";
import type { LatLng } from "@/geo/types";
import { ignoreSecondTap } from "@/platform/doubleTap";
import { countryCodeOf } from "@/rules/guessTargets";
import { redrawsLeft } from "@/rules/redraws";
import type { GuessDifficulty } from "@/rules/types";
import { useAppStore } from "@/store/appStore";
import type { Guess } from "@/store/types";
import { hapticActionLink } from "@/theme/haptics";
import { type CountryCandidate, candidateFrom } from "./candidates";
import { drawCountry, getCandidates, getCountryByCode, inBandCandidates } from "./catalogue";
import { onDrawGrid, replaceRound, startRound } from "./rounds";

const NONE: CountryCandidate[] = [];

/** Position for the search; unchanged while the panel is hidden. */
function useDrawPoint(userLocation: LatLng | null): LatLng | null {
  // State is set during render on purpose: React renders again at once with the new position.
  // While the screen is out of focus the old one stays, and the latest is taken over on return.
  const isSeen = useIsFocused();
  const [held, setHeld] = useState(userLocation);
  if (isSeen && held !== userLocation) setHeld(userLocation);
  // Without a position both values are undefined. The memo below depends on the two numbers, so a
  // new location object on the same grid point returns the same object and doesn't repeat the
  // search.
  const { latitude, longitude } = held ? onDrawGrid(held) : {};
  return useMemo(
    () => (latitude === undefined || longitude === undefined ? null : { latitude, longitude }),
    [latitude, longitude],
  );
}

/** Candidates from here, the current round, and the actions of the panel. */
export function useCountryRounds(
  userLocation: LatLng | null,
  todaysGuesses: readonly Guess[],
  now: number,
) {
  const here = useDrawPoint(userLocation);
  const model = useAppStore((state) => state.guessBearingModel);
  const round = useAppStore((state) => state.activeRound);
  const completedRounds = useAppStore((state) => state.lifetimeCountryRounds);
  const redrawsDay = useAppStore((state) => state.redrawsDay);
  const redrawsUsed = useAppStore((state) => state.redrawsUsed);
  const setActiveRound = useAppStore((state) => state.setActiveRound);
  const [hasFailed, setFailed] = useState(false);

  // Joined into a string because the memo below compares dependencies by identity, and a new array
  // in each render would repeat the search. Guesses of other targets have a null code and leave an
  // empty entry, which matches no country.
  const excluded = [
    ...todaysGuesses.map(({ pinId }) => countryCodeOf(pinId)),
    ...(round?.excludedCodes ?? []),
  ].join();
  const candidates = useMemo(
    () => (here ? getCandidates(here.latitude, here.longitude, excluded.split(","), model) : NONE),
    [here, excluded, model],
  );
  /** Computed from the current position: the user may have moved since the draw. */
  const seen = useMemo(() => {
    const country = here && getCountryByCode(round?.code);
    // Uses the model stored in the round, not the current setting, so changing the setting doesn't
    // alter a round in progress.
    return country && round ? candidateFrom(here, country, round.bearingModel) : null;
  }, [here, round]);

  // Shared by all three actions. It draws from the candidates in the difficulty's band, without
  // the current country, and records whether any was found; a later success clears the failure.
  function pick(difficulty: GuessDifficulty): CountryCandidate | null {
    const others = inBandCandidates(candidates, difficulty).filter(
      ({ country }) => country.code !== round?.code,
    );
    const drawn = drawCountry(others, difficulty, completedRounds);
    setFailed(drawn === null);
    ignoreSecondTap();
    if (drawn) hapticActionLink();
    return drawn;
  }

  return {
    candidates,
    model,
    round,
    /** Angular width of the drawn country, in whole degrees. */
    widthDeg: Math.round(2 * (seen?.arc.halfWidthDeg ?? round?.arcHalfWidthDeg ?? 0)),
    /** The drawn country has no clear bearing from here. */
    isOutOfPlay: round !== null && here !== null && seen === null,
    redrawsLeft: redrawsLeft({ redrawsDay, redrawsUsed }, now),
    hasFailed,

    draw(difficulty: GuessDifficulty) {
      // If nothing is drawn, the store is left alone and only the failure shows.
      const drawn = pick(difficulty);
      if (drawn) setActiveRound(startRound(drawn, difficulty, model));
    },
    redraw() {
      if (!round) return;
      // Keeps the round's difficulty but takes the current bearing model. The redraw is used up
      // only when a country was found.
      const drawn = pick(round.difficulty);
      if (drawn) replaceRound(startRound(drawn, round.difficulty, model));
    },
    /** Replaces a country that is out of play; free of charge. */
    replaceOutOfPlay() {
      if (!round) return;
      const drawn = pick(round.difficulty);
      // The list grows with each replacement: with RU excluded and US out of play, the next round
      // excludes both. Otherwise two unplayable countries could take turns.
      const excludedCodes = [...round.excludedCodes, round.code];
      // A failed pick stores null here and so ends the round, unlike in the other two actions,
      // because the old country can't be played.
      setActiveRound(drawn && startRound(drawn, round.difficulty, model, excludedCodes));
    },
  };
}
