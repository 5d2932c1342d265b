import { distanceBetween, wrapLongitude } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { LocationFix } from "@/platform/location/types";

/** A fix coarser than this is left out … */
export const PIN_FIX_ACCURACY_GATE_M = 50;
/** … until the sheet has waited long enough to take what it can get. */
export const PIN_FIX_RELAXED_ACCURACY_GATE_M = 200;
export const PIN_FIX_RELAX_AFTER_MS = 10_000;
/** The combined error at which the position counts as found. */
export const PIN_FIX_TARGET_ERROR_M = 8;
/** An accuracy above this is shown as poor. */
export const LOW_ACCURACY_THRESHOLD_M = 30;

/** Sums over the fixes taken so far, each weighted by the inverse square of its accuracy. */
interface FixMean {
  sumW: number;
  sumWLat: number;
  sumWLng: number;
  /** Longitudes are summed as steps from the first one, so that 180° is no edge. */
  originLng: number;
}

export const EMPTY_MEAN: FixMean = { sumW: 0, sumWLat: 0, sumWLng: 0, originLng: 0 };

/** Half a walking pace: phones that lie still report less. */
const MOVING_MPS = 0.7;

/** Nobody can stand where the mean is and also where the fix is. */
function hasMoved(mean: FixMean, { coords }: LocationFix): boolean {
  const place = meanPosition(mean);
  if (!place) return false;
  const explainedM = combinedErrorM(mean)! + (coords.accuracy ?? 0);
  return (coords.speed ?? 0) >= MOVING_MPS || distanceBetween(place, coords) > explainedM;
}

/** Averages for as long as the user stands; who walks is where the latest fix says. */
export function averageFix(mean: FixMean, fix: LocationFix, gateM: number): FixMean {
  const next = addFix(mean, fix.coords, fix.coords.accuracy, gateM);
  if (next === mean || !hasMoved(mean, fix)) return next;
  return addFix(EMPTY_MEAN, fix.coords, fix.coords.accuracy, gateM);
}

/** Takes a fix into the mean, or returns the mean unchanged when the fix doesn't qualify. */
export function addFix(
  mean: FixMean,
  { latitude, longitude }: LatLng,
  accuracyM: number | null | undefined,
  gateM: number,
): FixMean {
  // An accuracy of nothing would outweigh every other fix, for ever.
  const usable = accuracyM != null && accuracyM > 0 && accuracyM <= gateM;
  if (!usable || !Number.isFinite(latitude) || !Number.isFinite(longitude)) return mean;
  const weight = 1 / accuracyM ** 2;
  const originLng = mean.sumW === 0 ? longitude : mean.originLng;
  return {
    sumW: mean.sumW + weight,
    sumWLat: mean.sumWLat + weight * latitude,
    sumWLng: mean.sumWLng + weight * wrapLongitude(longitude - originLng),
    originLng,
  };
}

export function meanPosition({ sumW, sumWLat, sumWLng, originLng }: FixMean): LatLng | null {
  if (sumW === 0) return null;
  return {
    latitude: sumWLat / sumW,
    longitude: wrapLongitude(originLng + sumWLng / sumW),
  };
}

/** Metres; null before the first fix. */
export function combinedErrorM({ sumW }: FixMean): number | null {
  return sumW === 0 ? null : 1 / Math.sqrt(sumW);
}
