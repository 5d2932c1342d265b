export interface YRange {
  min: number;
  max: number;
}

/** Null where nothing is known: the line has a gap there. */
export type Columns = readonly (number | null)[];

/** Height of an elevation chart as a share of its width. */
export const ELEVATION_CHART_HEIGHT_RATIO = 1 / 3;

/** A level path must not look like a mountain. */
const MIN_CHART_SPAN_M = 6;

export function extent(columns: Columns): YRange | null {
  const known = columns.filter((height) => height !== null);
  return known.length > 0 ? { min: Math.min(...known), max: Math.max(...known) } : null;
}

/** Charts that stand together draw as many metres for each pixel. */
export function sharedYRanges(ranges: readonly (YRange | null)[]): (YRange | null)[] {
  const spans = ranges.flatMap((range) => (range ? [range.max - range.min] : []));
  const half = Math.max(MIN_CHART_SPAN_M, ...spans) / 2;
  return ranges.map((range) => {
    if (!range) return null;
    const middle = (range.min + range.max) / 2;
    return { min: middle - half, max: middle + half };
  });
}
