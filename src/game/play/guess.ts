import { scoredBearing } from "@/game/bearings";
import type { CountryCandidate } from "@/game/countries/candidates";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { angularError, computeScore, effectiveError } from "@/rules/guessScoring";
import type { BearingModel, GuessDifficulty } from "@/rules/types";
import { generateId } from "@/store/records";
import type { Guess } from "@/store/types";
import type { HeadingSummary } from "./aim";
import { circularSigmaDeg, confidenceFromSigma, gpsBearingSigmaDeg } from "./confidence";

interface Lock {
  targetId: string;
  target: LatLng;
  user: LatLng & { accuracy: number | null };
  heading: HeadingSummary;
  model: BearingModel;
  /** Countries only, as they are seen from where the user stands now. */
  country?: { arc: CountryCandidate["arc"]; difficulty: GuessDifficulty } | undefined;
}

/** What is stored of a locked-in bearing. */
export function makeGuess({ targetId, target, user, heading, model, country }: Lock): Guess {
  const guessBearing = heading.meanDeg;
  const actualBearing = country?.arc.centerBearing ?? scoredBearing(model, user, target);
  const distanceMeters = distanceBetween(user, target);
  const errorDegrees = angularError(guessBearing, actualBearing);
  const halfWidthDeg = country?.arc.halfWidthDeg;
  const sigmaDeg = Math.hypot(
    gpsBearingSigmaDeg(user.accuracy, distanceMeters),
    circularSigmaDeg(heading.resultant),
  );
  return {
    id: generateId(),
    pinId: targetId,
    timestamp: Date.now(),
    guessBearing,
    actualBearing,
    distanceMeters,
    errorDegrees,
    score: computeScore(errorDegrees, halfWidthDeg),
    confidence: confidenceFromSigma(sigmaDeg),
    bearingModel: model,
    ...(country && {
      arcHalfWidthDeg: country.arc.halfWidthDeg,
      difficulty: country.difficulty,
    }),
    effectiveErrorDegrees: effectiveError(errorDegrees, halfWidthDeg),
  };
}
