export const MAX_ERROR_DEG = 180;
/** Error beyond the target's half width at which the score reaches 0. */
export const WAY_OFF_MIN_DEG = 90;
/** Half width of pins and landmarks. */
export const POINT_TARGET_HALF_WIDTH_DEG = 5;

/** Upper edges of two bands, as a share of the range from the edge of "hit" to 90°. */
const VERY_CLOSE_SHARE = 0.12;
const CLOSE_SHARE = 0.35;

export type AccuracyBucket = "hit" | "veryClose" | "close" | "far" | "wayOff";
export type BucketTone = "success" | "accent" | "neutral" | "warning" | "error";

export interface BucketBand {
  bucket: AccuracyBucket;
  /** Largest error in the band. */
  maxDeg: number;
}

const BUCKET_TONES: Record<AccuracyBucket, BucketTone> = {
  hit: "success",
  veryClose: "accent",
  close: "neutral",
  far: "warning",
  wayOff: "error",
};

type HalfWidth = number | null | undefined;

/** The error of a guess: the angle between the guessed and the true bearing. */
export { angularDiff as angularError } from "@/geo/bearings";

export function targetHalfWidthDeg(halfWidthDeg: HalfWidth): number {
  return halfWidthDeg != null && halfWidthDeg > 0 ? halfWidthDeg : POINT_TARGET_HALF_WIDTH_DEG;
}

/** The error beyond a country's half width; unchanged for pins and landmarks. */
export function effectiveError(errorDeg: number, halfWidthDeg?: HalfWidth): number {
  return Math.max(0, Math.abs(errorDeg) - (halfWidthDeg ?? 0));
}

/** 0 to 100, not rounded. */
export function computeScore(errorDeg: number, halfWidthDeg?: HalfWidth): number {
  const excessDeg = effectiveError(errorDeg, targetHalfWidthDeg(halfWidthDeg));
  return Math.max(0, 100 * (1 - excessDeg / WAY_OFF_MIN_DEG));
}

/** From best to worst. */
export function bucketBands(halfWidthDeg: number): BucketBand[] {
  const hitDeg = Math.min(WAY_OFF_MIN_DEG, Math.max(0, halfWidthDeg));
  const restDeg = WAY_OFF_MIN_DEG - hitDeg;
  return [
    { bucket: "hit", maxDeg: hitDeg },
    { bucket: "veryClose", maxDeg: hitDeg + VERY_CLOSE_SHARE * restDeg },
    { bucket: "close", maxDeg: hitDeg + CLOSE_SHARE * restDeg },
    { bucket: "far", maxDeg: WAY_OFF_MIN_DEG },
    { bucket: "wayOff", maxDeg: MAX_ERROR_DEG },
  ];
}

/** Computed once: most guesses are of pins and landmarks. */
const POINT_BANDS = bucketBands(POINT_TARGET_HALF_WIDTH_DEG);

export function getBucket(errorDeg: number, halfWidthDeg?: HalfWidth): AccuracyBucket {
  const bands = halfWidthDeg ? bucketBands(targetHalfWidthDeg(halfWidthDeg)) : POINT_BANDS;
  return bands.find(({ maxDeg }) => Math.abs(errorDeg) <= maxDeg)?.bucket ?? "wayOff";
}

export function getBucketTone(bucket: AccuracyBucket): BucketTone {
  return BUCKET_TONES[bucket];
}
