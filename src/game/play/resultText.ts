import { signedAngularDelta } from "@/geo/bearings";
import type { Translate } from "@/i18n";
import { effectiveError, POINT_TARGET_HALF_WIDTH_DEG } from "@/rules/guessScoring";
import type { Guess } from "@/store/types";

const OPPOSITE_MIN_DEG = 175;

/** The error beyond a country's edge. Old guesses don't have the field. */
export function resultErrorForBucket(guess: Guess): number {
  const { effectiveErrorDegrees, errorDegrees, arcHalfWidthDeg } = guess;
  return effectiveErrorDegrees ?? effectiveError(errorDegrees, arcHalfWidthDeg);
}

/** The same in whole degrees, at least 1 for a miss. */
export function degreesOff(guess: Guess): number {
  const deg = resultErrorForBucket(guess);
  return deg > 0 ? Math.max(1, Math.round(deg)) : 0;
}

type ErrorDescription =
  | { key: "gameMode.resultDeadOn" | "gameMode.resultOpposite" }
  | { deg: number; side: "right" | "left" };

/** Describes the error for a pin or landmark; `delta` is positive if it lies to the right. */
export function describeError(delta: number): ErrorDescription {
  const deg = Math.round(Math.abs(delta));
  if (deg < POINT_TARGET_HALF_WIDTH_DEG) return { key: "gameMode.resultDeadOn" };
  if (deg >= OPPOSITE_MIN_DEG) return { key: "gameMode.resultOpposite" };
  return { deg, side: delta >= 0 ? "right" : "left" };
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
  const error = describeError(signedAngularDelta(guess.guessBearing, guess.actualBearing));
  if ("key" in error) return t(error.key);
  const side = t(error.side === "right" ? "gameMode.sideRight" : "gameMode.sideLeft");
  const key = isExact ? "gameMode.resultOffset" : "gameMode.resultOffsetApprox";
  return t(key, { deg: error.deg, side });
}
