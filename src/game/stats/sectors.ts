/*
 * Geometry of the donut: bucketSectors turns counts into angles and radii, and roundedSectorPath
 * turns one such sector into an SVG path. Angles start at three o'clock and grow clockwise, as y
 * points down in SVG; ZoneDonut rotates the sectors so that they start at the top. Points are
 * placed around DONUT_CENTER, so the drawing must be a square of DONUT_SIZE.
 */
import { BUCKET_ORDER, BUCKET_OUTLINE_WIDTH, ZONE_CORNER_RADIUS } from "@/game/buckets/buckets";
import type { AccuracyBucket } from "@/rules/guessScoring";

export const DONUT_SIZE = 108;
export const DONUT_CENTER = DONUT_SIZE / 2;
export const RING_WIDTH = 10;

const GAP_DEG = 3;
/** Smallest visible sector. */
const MIN_SWEEP_DEG = 2;
const DEG = Math.PI / 180;

/** A sector of a ring; angles in degrees, clockwise. */
interface Sector {
  outerRadius: number;
  innerRadius: number;
  startDeg: number;
  endDeg: number;
}

interface BucketSector extends Sector {
  bucket: AccuracyBucket;
}

/** A sector per bucket with guesses, by its share. */
export function bucketSectors(counts: Readonly<Record<AccuracyBucket, number>>): BucketSector[] {
  // Empty buckets get no sector and no gap. With none filled the map below has nothing to run on,
  // so total is not zero where it divides.
  const filled = BUCKET_ORDER.filter((bucket) => counts[bucket] > 0);
  const total = filled.reduce((sum, bucket) => sum + counts[bucket], 0);
  const gapDeg = filled.length > 1 ? GAP_DEG : 0;
  let shareStartDeg = 0;
  return filled.map((bucket) => {
    const shareDeg = (counts[bucket] / total) * 360;
    // Half the gap goes before the sector and half after it, while the running start adds up whole
    // shares: five equal buckets start at 1.5°, 73.5°, 145.5° and so on.
    const startDeg = shareStartDeg + gapDeg / 2;
    shareStartDeg += shareDeg;
    // Inset by half the stroke of the outlined sector.
    const inset = bucket === "wayOff" ? BUCKET_OUTLINE_WIDTH / 2 : 0;
    return {
      bucket,
      outerRadius: DONUT_CENTER - inset,
      innerRadius: DONUT_CENTER - RING_WIDTH + inset,
      startDeg,
      endDeg: startDeg + Math.max(MIN_SWEEP_DEG, shareDeg - gapDeg),
    };
  });
}

/** SVG path of a sector with rounded corners. */
export function roundedSectorPath({ outerRadius, innerRadius, startDeg, endDeg }: Sector): string {
  const sweepDeg = endDeg - startDeg;
  if (sweepDeg <= 0) return "";
  // Both corners together take up at most 85 % of the inner arc.
  const corner = Math.max(
    0,
    Math.min(
      ZONE_CORNER_RADIUS,
      (outerRadius - innerRadius) / 2,
      sweepDeg * DEG * innerRadius * 0.5 * 0.85,
    ),
  );
  // The corner radius as an angle, which is larger on the inner edge: a corner of 2 takes about
  // 2.1° at radius 54 and 2.6° at radius 44.
  const outerCornerDeg = corner / outerRadius / DEG;
  const innerCornerDeg = corner / innerRadius / DEG;
  const at = (radius: number, deg: number) =>
    [Math.cos(deg * DEG), Math.sin(deg * DEG)]
      .map((part) => (DONUT_CENTER + radius * part).toFixed(3))
      .join(" ");
  // The large-arc flag tells SVG which of two possible arcs to take; it must go by the sweep that
  // is left after both corners.
  const arc = (radius: number, cornerDeg: number, clockwise: 0 | 1, end: string) =>
    `A ${radius} ${radius} 0 ${sweepDeg - 2 * cornerDeg > 180 ? 1 : 0} ${clockwise} ${end}`;
  const turn = (end: string) => `A ${corner} ${corner} 0 0 1 ${end}`;
  const first = at(outerRadius, startDeg + outerCornerDeg);
  // Runs clockwise along the outer edge, in along the end side, back along the inner edge and out
  // along the start side, with a turn at each corner.
  return [
    `M ${first}`,
    arc(outerRadius, outerCornerDeg, 1, at(outerRadius, endDeg - outerCornerDeg)),
    turn(at(outerRadius - corner, endDeg)),
    `L ${at(innerRadius + corner, endDeg)}`,
    turn(at(innerRadius, endDeg - innerCornerDeg)),
    arc(innerRadius, innerCornerDeg, 0, at(innerRadius, startDeg + innerCornerDeg)),
    turn(at(innerRadius + corner, startDeg)),
    `L ${at(outerRadius - corner, startDeg)}`,
    turn(first),
    "Z",
  ].join(" ");
}
