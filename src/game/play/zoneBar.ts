import { bucketBands, getBucket, MAX_ERROR_DEG, targetHalfWidthDeg } from "@/rules/guessScoring";

/** Where on the bar of accuracy zones an error lies: in which zone, and how far through it. */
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
