import { distanceBetween, wrapLongitude } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { LocationFix } from "@/platform/location/types";

/** At first, fixes with a larger accuracy radius are ignored. */
export const PIN_FIX_ACCURACY_GATE_M = 50;
/** Replaces PIN_FIX_ACCURACY_GATE_M once PIN_FIX_RELAX_AFTER_MS have passed. */
export const PIN_FIX_RELAXED_ACCURACY_GATE_M = 200;
export const PIN_FIX_RELAX_AFTER_MS = 10_000;
/** The combined error at which the position counts as found. */
export const PIN_FIX_TARGET_ERROR_M = 8;
/** An accuracy above this is shown as poor. */
export const LOW_ACCURACY_THRESHOLD_M = 30;

/** Weighted sums of the accepted fixes; a fix weighs the inverse square of its accuracy. */
interface FixMean {
  sumW: number;
  sumWLat: number;
  sumWLng: number;
  /** Longitudes are summed relative to the first one, so that the mean works across 180°. */
  originLng: number;
  /** The latest fixes, if each of them contradicts the mean. */
  outliers: readonly LocationFix[];
}

export const EMPTY_MEAN: FixMean = { sumW: 0, sumWLat: 0, sumWLng: 0, originLng: 0, outliers: [] };

/** Half the walking speed. A phone at rest reports less. */
const MOVING_MPS = 0.7;
/** Consecutive outliers that prove a move. One or two are noise. */
const OUTLIERS_TO_RESTART = 3;

/** Whether each fix is nearer to the previous one than to the mean, or within both accuracies. */
function agree(fixes: readonly LocationFix[], distanceToMeanM: number): boolean {
  return fixes.every(({ coords }, index) => {
    const previous = fixes[index - 1]?.coords ?? coords;
    const accuraciesM = coords.accuracy! + previous.accuracy!;
    return distanceBetween(coords, previous) <= Math.max(accuraciesM, distanceToMeanM);
  });
}

/** Adds a fix to the mean. Starts a new mean once several fixes in a row show that the user moved. */
export function averageFix(mean: FixMean, fix: LocationFix, gateM: number): FixMean {
  const { coords } = fix;
  const next = addFix(mean, coords, coords.accuracy, gateM);
  const position = meanPosition(mean);
  if (next === mean || !position) return next;

  const distanceM = distanceBetween(position, coords);
  // One fix in three is off by more than its accuracy, one in a hundred by more than twice that.
  const isFar = distanceM > 2 * coords.accuracy!;
  if (!isFar && (coords.speed ?? 0) < MOVING_MPS) return next;

  const outliers = [...mean.outliers, fix].slice(-OUTLIERS_TO_RESTART);
  const hasMoved = outliers.length === OUTLIERS_TO_RESTART && agree(outliers, distanceM);
  return { ...(hasMoved ? addFix(EMPTY_MEAN, coords, coords.accuracy, gateM) : next), outliers };
}

/** Adds a fix to the mean. Returns the same mean if the fix has no accuracy, or a worse one than `gateM`. */
export function addFix(
  mean: FixMean,
  { latitude, longitude }: LatLng,
  accuracyM: number | null | undefined,
  gateM: number,
): FixMean {
  // An accuracy of 0 would give an infinite weight.
  const usable = accuracyM != null && accuracyM > 0 && accuracyM <= gateM;
  if (!usable || !Number.isFinite(latitude) || !Number.isFinite(longitude)) return mean;
  const weight = 1 / accuracyM ** 2;
  const originLng = mean.sumW === 0 ? longitude : mean.originLng;
  return {
    sumW: mean.sumW + weight,
    sumWLat: mean.sumWLat + weight * latitude,
    sumWLng: mean.sumWLng + weight * wrapLongitude(longitude - originLng),
    originLng,
    outliers: [],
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
