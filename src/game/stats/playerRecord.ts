import { getLandmarkById } from "@/game/landmarks/landmarks";
import { getPinStats, guessesByTarget, type PinStats } from "@/rules/guessStats";
import { countryCodeOf, isCountryId, isLandmarkId } from "@/rules/guessTargets";
import type { Guess, Pin } from "@/store/types";

/** A country guess with a smaller error can be the tightest hit. */
const TIGHTEST_HIT_MAX_ERROR_DEG = 10;

export const isOwnPin = (id: string) => !isCountryId(id) && !isLandmarkId(id);

interface TightestHit {
  code: string;
  /** Angular width of the country. */
  widthDeg: number;
}

/** The narrowest country that was hit, at least nearly; the earliest of equal ones. */
export function tightestHit(guesses: readonly Guess[]): TightestHit | null {
  let tightest: TightestHit | null = null;
  for (const guess of guesses) {
    const { pinId, arcHalfWidthDeg, errorDegrees, effectiveErrorDegrees = errorDegrees } = guess;
    const code = countryCodeOf(pinId);
    if (code === null || arcHalfWidthDeg === undefined) continue;
    const widthDeg = 2 * arcHalfWidthDeg;
    if (effectiveErrorDegrees >= TIGHTEST_HIT_MAX_ERROR_DEG) continue;
    if (!tightest || widthDeg < tightest.widthDeg) tightest = { code, widthDeg };
  }
  return tightest;
}

export interface TargetStats extends PinStats {
  id: string;
  name: string;
}

/** Statistics of each existing place, most guessed first. */
export function targetStats(guesses: readonly Guess[], pins: readonly Pin[]): TargetStats[] {
  const pinsById = new Map(pins.map((pin) => [pin.id, pin]));
  return [...guessesByTarget(guesses)]
    .flatMap(([id, own]) => {
      const place = pinsById.get(id) ?? getLandmarkById(id);
      return place ? { id, name: place.name, ...getPinStats(own, id) } : [];
    })
    .sort((a, b) => b.guessCount - a.guessCount);
}
