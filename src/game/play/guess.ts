/*
 * Turns a locked-in aim into the record of a guess. The true direction is the centre of the
 * country's arc or the bearing of the pin; the error against it gives the score. The confidence is
 * separate and doesn't change the score.
 */
import { scoredBearing } from "@/game/bearings";
import { candidateFrom } from "@/game/countries/candidates";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { angularError, computeScore, effectiveError } from "@/rules/guessScoring";
import { generateId } from "@/store/records";
import type { Guess } from "@/store/types";
import type { HeadingSummary } from "./aim";
import {
  circularSigmaDeg,
  combineSigmaDeg,
  confidenceFromSigma,
  gpsBearingSigmaDeg,
} from "./confidence";
import type { GuessTarget } from "./useGuessTarget";

interface Lock {
  target: GuessTarget;
  /**
   * A null accuracy adds no uncertainty to the confidence.
   */
  user: LatLng & { accuracy: number | null };
  heading: HeadingSummary;
}

/** The record of a locked-in guess; null for a country that is out of play. */
export function makeGuess({ target, user, heading }: Lock): Guess | null {
  const { model, round } = target;
  // Scored from the current position: the user may have moved since the draw.
  const country = round ? candidateFrom(user, round.country, model) : null;
  if (round && !country) return null;
  const guessBearing = heading.meanDeg;
  const actualBearing =
    country?.arc.centerBearing ??
    scoredBearing(model, user.latitude, user.longitude, target.latitude, target.longitude);
  const distanceMeters = distanceBetween(user, target);
  const errorDegrees = angularError(guessBearing, actualBearing);
  // Undefined for a pin, which is then scored without an arc.
  const halfWidthDeg = country?.arc.halfWidthDeg;
  // The larger error dominates: 200 m accuracy at 1000 m gives 11.3°, a hand that sways by 6.0°
  // raises it to 12.8°, which is "medium".
  const sigmaDeg = combineSigmaDeg(
    gpsBearingSigmaDeg(user.accuracy, distanceMeters),
    circularSigmaDeg(heading.resultant),
  );
  // The arc and the difficulty are spread in for countries only, so a pin's record lacks these
  // keys.
  return {
    id: generateId(),
    pinId: target.id,
    timestamp: Date.now(),
    guessBearing,
    actualBearing,
    distanceMeters,
    errorDegrees,
    score: computeScore(errorDegrees, halfWidthDeg),
    confidence: confidenceFromSigma(sigmaDeg),
    bearingModel: model,
    ...(round && { arcHalfWidthDeg: halfWidthDeg, difficulty: round.difficulty }),
    effectiveErrorDegrees: effectiveError(errorDegrees, halfWidthDeg),
  };
}
