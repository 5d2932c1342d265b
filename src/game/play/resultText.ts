import { signedAngularDelta } from "@/geo/bearings";
import type { Translate } from "@/i18n";
import { effectiveError, POINT_TARGET_HALF_WIDTH_DEG } from "@/rules/guessScoring";
import type { Guess } from "@/store/types";

const OPPOSITE_MIN_DEG = 175;

/** How far off a guess was, beyond the width of a country. */
export function resultErrorForBucket(guess: Guess): number {
  return guess.effectiveErrorDegrees ?? effectiveError(guess.errorDegrees, guess.arcHalfWidthDeg);
}

/** How far off, and to which side, in a sentence. */
export function resultText(guess: Guess, name: string, t: Translate): string {
  const isExact = guess.confidence === "high";
  if (guess.arcHalfWidthDeg !== undefined) {
    const outsideDeg = resultErrorForBucket(guess);
    if (outsideDeg === 0) return t("guess.resultDirectHit", { name });
    const key = isExact ? "guess.resultOutside" : "guess.resultOutsideApprox";
    return t(key, { deg: Math.round(outsideDeg), name });
  }
  const turnDeg = signedAngularDelta(guess.guessBearing, guess.actualBearing);
  const deg = Math.round(Math.abs(turnDeg));
  if (deg < POINT_TARGET_HALF_WIDTH_DEG) return t("gameMode.resultDeadOn");
  if (deg >= OPPOSITE_MIN_DEG) return t("gameMode.resultOpposite");
  const side = t(turnDeg >= 0 ? "gameMode.sideRight" : "gameMode.sideLeft");
  return t(isExact ? "gameMode.resultOffset" : "gameMode.resultOffsetApprox", { deg, side });
}
