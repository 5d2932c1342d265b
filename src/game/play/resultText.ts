import { signedAngularDelta } from "@/geo/bearings";
import type { Translate } from "@/i18n";
import { effectiveError, POINT_TARGET_HALF_WIDTH_DEG } from "@/rules/guessScoring";
import type { Guess } from "@/store/types";

const OPPOSITE_MIN_DEG = 175;

/** Error in whole degrees, for a country beyond its edge; at least 1 for a miss. */
export function degreesOff(guess: Guess): number {
  const { effectiveErrorDegrees, errorDegrees, arcHalfWidthDeg } = guess;
  const deg = effectiveErrorDegrees ?? effectiveError(errorDegrees, arcHalfWidthDeg);
  return deg > 0 ? Math.max(1, Math.round(deg)) : 0;
}

/** How far off, and to which side, in a sentence. */
export function resultText(guess: Guess, name: string, t: Translate): string {
  const isExact = guess.confidence === "high";
  if (guess.arcHalfWidthDeg !== undefined) {
    const deg = degreesOff(guess);
    if (deg === 0) return t("guess.resultDirectHit", { name });
    const key = isExact ? "guess.resultOutside" : "guess.resultOutsideApprox";
    // "United States's" becomes "United States'".
    return t(key, { deg, name }).replace("s's ", "s' ");
  }
  const turnDeg = signedAngularDelta(guess.guessBearing, guess.actualBearing);
  const deg = Math.round(Math.abs(turnDeg));
  if (deg < POINT_TARGET_HALF_WIDTH_DEG) return t("gameMode.resultDeadOn");
  if (deg >= OPPOSITE_MIN_DEG) return t("gameMode.resultOpposite");
  const side = t(turnDeg >= 0 ? "gameMode.sideRight" : "gameMode.sideLeft");
  return t(isExact ? "gameMode.resultOffset" : "gameMode.resultOffsetApprox", { deg, side });
}
