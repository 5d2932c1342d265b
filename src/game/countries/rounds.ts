import type { LatLng } from "@/geo/types";
import { targetsGuessedToday } from "@/rules/guessStats";
import { countryCodeOf } from "@/rules/guessTargets";
import type { BearingModel, GuessDifficulty } from "@/rules/types";
import { useAppStore } from "@/store/appStore";
import type { ActiveCountryRound, Guess } from "@/store/types";
import type { CountryCandidate } from "./candidates";

/** Positions are rounded to about 10 m, so that small movements don't repeat the search. */
const STEPS_PER_DEG = 10_000;

export function onDrawGrid({ latitude, longitude }: LatLng): LatLng {
  return {
    latitude: Math.round(latitude * STEPS_PER_DEG) / STEPS_PER_DEG,
    longitude: Math.round(longitude * STEPS_PER_DEG) / STEPS_PER_DEG,
  };
}

export function startRound(
  { country, arc, distanceMeters }: CountryCandidate,
  difficulty: GuessDifficulty,
  bearingModel: BearingModel,
  excludedCodes: string[] = [],
): ActiveCountryRound {
  return {
    code: country.code,
    difficulty,
    bearingModel,
    drawnAt: Date.now(),
    arcHalfWidthDeg: arc.halfWidthDeg,
    arcCenterBearing: arc.centerBearing,
    distanceMeters,
    excludedCodes,
  };
}

/** Draws another country if redraws are left today. */
export function replaceRound(round: ActiveCountryRound): void {
  // A store action, not a hook, despite its name.
  const { useRedraw: redraw } = useAppStore.getState();
  redraw(round);
}

/** The latest guess of each country today, newest first. */
export function todaysCountryGuesses(guesses: readonly Guess[], now: number): Guess[] {
  return [...targetsGuessedToday(guesses, now).values()]
    .filter(({ pinId }) => countryCodeOf(pinId) !== null)
    .sort((a, b) => b.timestamp - a.timestamp);
}
