import { bucketBands, getBucket, MAX_ERROR_DEG, targetHalfWidthDeg } from "@/rules/guessScoring";

/** Zone of an error, and its position within the zone. */
export function zoneOf(errorDeg: number, halfWidthDeg?: number) {
  const error = Math.min(Math.abs(errorDeg), MAX_ERROR_DEG);
  const bands = bucketBands(targetHalfWidthDeg(halfWidthDeg));
  const zones = bands.map(({ bucket, maxDeg }, i) => {
    const fromDeg = bands[i - 1]?.maxDeg ?? 0;
    return { bucket, fromDeg, widthDeg: Math.max(0, maxDeg - fromDeg) };
  });
  const current = getBucket(error, halfWidthDeg);
  const { fromDeg, widthDeg } = zones.find(({ bucket }) => bucket === current)!;
  return { zones, current, share: widthDeg > 0 ? (error - fromDeg) / widthDeg : 0 };
}

const LABEL_GAP = 6;

interface Label {
  /** Centre of the zone. Undefined until measured, like the width. */
  center: number | undefined;
  width: number | undefined;
}

/**
 * Left edges of a row's labels: centred on their zones, but inside the bar and without overlaps.
 * Null until measured.
 */
export function placeLabels(labels: readonly Label[], barWidth: number): number[] | null {
  let from = 0;
  const lefts: number[] = [];
  for (const { center, width } of labels) {
    if (barWidth === 0 || center === undefined || width === undefined) return null;
    const left = Math.max(from, Math.min(center - width / 2, barWidth - width));
    lefts.push(left);
    from = left + width + LABEL_GAP;
  }
  return lefts;
}
