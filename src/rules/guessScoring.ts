export const MAX_ERROR_DEG = 180;
/** The score reaches 0 this far beyond the target's edge. */
export const WAY_OFF_MIN_DEG = 90;
/** Pins and landmarks have no width of their own. */
export const POINT_TARGET_HALF_WIDTH_DEG = 5;

/** Ends of two bands, as shares of the way from the edge of a hit to 90°. */
const VERY_CLOSE_SHARE = 0.12;
const CLOSE_SHARE = 0.35;

export type GuessBucket = "hit" | "veryClose" | "close" | "far" | "wayOff";
export type BucketTone = "success" | "accent" | "neutral" | "warning" | "error";

export interface BucketBand {
  bucket: GuessBucket;
  /** The largest error that still belongs to the band. */
  maxDeg: number;
}

const BUCKET_TONES: Record<GuessBucket, BucketTone> = {
  hit: "success",
  veryClose: "accent",
  close: "neutral",
  far: "warning",
  wayOff: "error",
};

type HalfWidth = number | null | undefined;

/** The smallest angle between two bearings in 0..360. */
export function angularError(a: number, b: number): number {
  const difference = Math.abs(a - b);
  return Math.min(difference, 360 - difference);
}

export function targetHalfWidthDeg(halfWidthDeg: HalfWidth): number {
  return halfWidthDeg != null && halfWidthDeg > 0 ? halfWidthDeg : POINT_TARGET_HALF_WIDTH_DEG;
}

/** What is left beyond the target's own width: a point target keeps its whole error here. */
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

/** Those of most guesses, of which a player may have thousands. */
const POINT_BANDS = bucketBands(POINT_TARGET_HALF_WIDTH_DEG);

export function getBucket(errorDeg: number, halfWidthDeg?: HalfWidth): GuessBucket {
  const bands = halfWidthDeg ? bucketBands(targetHalfWidthDeg(halfWidthDeg)) : POINT_BANDS;
  return bands.find(({ maxDeg }) => Math.abs(errorDeg) <= maxDeg)?.bucket ?? "wayOff";
}

export function getBucketTone(bucket: GuessBucket): BucketTone {
  return BUCKET_TONES[bucket];
}
