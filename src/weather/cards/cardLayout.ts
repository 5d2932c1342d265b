/** Width of an hour in the timeline and the charts. */
export const HOURLY_COLUMN_WIDTH = 64;
export const CARD_PADDING = 12;
export const CARD_COLUMN_GAP = 12;
/** Shares of a card's width for its texts and its chart. */
export const CARD_SPLIT = [35, 65] as const;
/**
 * Distance between the centre of a line of text and the visual centre of its figures, which have no
 * descenders; as a fraction of the font size.
 */
export const FIGURE_OPTICAL_RISE_RATIO = 0.075;

/** Centre of a column, from the left edge of the first one. */
export const columnCenterX = (index: number) => (index + 0.5) * HOURLY_COLUMN_WIDTH;

/**
 * Offsets from the top of a band: the highest value at the top, the lowest at the bottom. Values
 * that differ by less than `minSpan` stay near the middle.
 */
export function seriesOffsets(values: readonly number[], range: number, minSpan = 0): number[] {
  const [low, high] = [Math.min(...values), Math.max(...values)];
  const span = Math.max(high - low, minSpan);
  if (span === 0) return values.map(() => range / 2);
  const middle = (low + high) / 2;
  return values.map((value) => (0.5 - (value - middle) / span) * range);
}

interface Labels {
  count: number;
  centerX: (index: number) => number;
  centerY: (index: number) => number;
  /** Undefined before the label's first layout. */
  labelWidth: (index: number) => number | undefined;
  /** Distance between a label and the end of a line. */
  gap: number;
}

export interface Segment {
  /** Index of the label on the left. */
  from: number;
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

/** Lines between the centres of neighbouring labels, which stop short of the labels. */
export function connectingSegments(labels: Labels): Segment[] {
  const { count, centerX, centerY, labelWidth, gap } = labels;
  const segments: Segment[] = [];
  for (let from = 0; from < count - 1; from++) {
    const [left, right] = [labelWidth(from), labelWidth(from + 1)];
    if (left === undefined || right === undefined) continue;
    const [x, y] = [centerX(from), centerY(from)];
    const [toX, toY] = [centerX(from + 1), centerY(from + 1)];
    const [x1, x2] = [x + left / 2 + gap, toX - right / 2 - gap];
    if (x2 <= x1) continue;
    const slope = (toY - y) / (toX - x);
    segments.push({ from, x1, y1: y + (x1 - x) * slope, x2, y2: y + (x2 - x) * slope });
  }
  return segments;
}

interface Columns {
  index: number;
  count: number;
  columnWidth: number;
  viewportWidth: number;
}

/** Scroll offset that centres a column; 0 if the first viewport shows it. */
export function focusScrollOffset({ index, count, columnWidth, viewportWidth }: Columns): number {
  if (viewportWidth <= 0 || (index + 1) * columnWidth <= viewportWidth) return 0;
  const centred = (index + 0.5) * columnWidth - viewportWidth / 2;
  return Math.max(0, Math.min(centred, count * columnWidth - viewportWidth));
}

/** Null if no hour starts at that time. */
export function indexOfHour(
  hours: readonly { startsAt: number }[],
  startsAt: number,
): number | null {
  const index = hours.findIndex((hour) => hour.startsAt === startsAt);
  return index === -1 ? null : index;
}
