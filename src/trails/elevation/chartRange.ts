/** Vertical range of a chart, in metres. */
export interface YRange {
  min: number;
  max: number;
}

/** Heights in metres from the start to the end of a chart; null leaves a gap in the line. */
export type Columns = readonly (number | null)[];

/** Height of an elevation chart as a share of its width. */
export const ELEVATION_CHART_HEIGHT_RATIO = 1 / 3;

/** Smallest vertical span of a chart, so that small bumps don't look like mountains. */
export const MIN_CHART_SPAN_M = 6;

export function extent(columns: Columns): YRange | null {
  const known = columns.filter((height) => height !== null);
  return known.length > 0 ? { min: Math.min(...known), max: Math.max(...known) } : null;
}

/** Ranges of equal span around the given ones, so that charts shown together have the same scale. */
export function sharedYRanges(ranges: readonly (YRange | null)[]): (YRange | null)[] {
  const spans = ranges.flatMap((range) => (range ? [range.max - range.min] : []));
  const half = Math.max(MIN_CHART_SPAN_M, ...spans) / 2;
  return ranges.map((range) => {
    if (!range) return null;
    const middle = (range.min + range.max) / 2;
    return { min: middle - half, max: middle + half };
  });
}
