/*
 * Explains in two lines of text how far the user has walked and why the next point is due at that
 * distance.
 */
import { distanceBetween } from "@/geo/geodesy";
import { TRAIL_ORIGIN_ACCURACY_GATE_M } from "@/geo/trail/trailConstants";
import { captureThresholdM } from "@/geo/trail/trailRuns";
import type { LatLng, TrailPoint } from "@/geo/types";
import type { UnitFormats } from "@/geo/unitFormats";

/**
 * Unknown accuracies are left out, so [4, null] gives "±4 m".
 */
function gpsError(accuraciesM: readonly (number | null)[]): string {
  const knownM = accuraciesM.filter((accuracyM) => accuracyM !== null);
  if (knownM.length === 0) return "unknown";
  const error = knownM.map((accuracyM) => `±${Math.round(accuracyM)} m`).join(" & ");
  // Compares the unrounded values: with a gate of 10, an accuracy of 10.4 reads "±10 m, capped at
  // ±10 m".
  const isCapped = knownM.some((accuracyM) => accuracyM > TRAIL_ORIGIN_ACCURACY_GATE_M);
  return isCapped ? `${error}, capped at ±${TRAIL_ORIGIN_ACCURACY_GATE_M} m` : error;
}

/** Texts on when the next point is due, in English for developers. */
export function captureRule(
  last: TrailPoint,
  user: LatLng,
  userAccuracyM: number | null,
  intervalM: number,
  units: UnitFormats,
): [progress: string, reason: string] {
  // The same threshold limits the tail in `walkedTail`, so text and map agree on when a point is
  // due.
  const due = units.distance(captureThresholdM(intervalM, last.accuracy, userAccuracyM));
  const walked = units.distance(distanceBetween(last, user));
  const error = gpsError([last.accuracy, userAccuracyM]);
  return [
    `Walked ${walked} of the ${due} needed for the next point`,
    `${due} = ${intervalM} m min spacing + GPS error (${error})`,
  ];
}
