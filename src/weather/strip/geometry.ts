/** Width of an hour in all strips. */
export const HOUR_WIDTH = 64;

/**
 * Offsets from the top of a band: the highest value at the top, the lowest at the bottom. Values
 * that differ by less than `leastSpan` stay near the middle.
 */
export function seriesOffsets(values: readonly number[], bandPx: number, leastSpan = 0): number[] {
  const [low, high] = [Math.min(...values), Math.max(...values)];
  const span = Math.max(high - low, leastSpan);
  if (span === 0) return values.map(() => bandPx / 2);
  const middle = (low + high) / 2;
  return values.map((value) => (0.5 - (value - middle) / span) * bandPx);
}

interface Segment {
  from: number;
  x1: number;
  y1: number;
  x2: number;
  y2: number;
}

/** Lines between neighbouring figures, which stop short of them. */
export function joiningLines(centresY: readonly number[], figureWidth: number): Segment[] {
  const clear = figureWidth / 2 + 5;
  return centresY.slice(1).map((toY, from) => {
    const fromY = centresY[from]!;
    const x = HOUR_WIDTH * (from + 0.5);
    const slope = (toY - fromY) / HOUR_WIDTH;
    const [x1, x2] = [x + clear, x + HOUR_WIDTH - clear];
    return { from, x1, y1: fromY + (x1 - x) * slope, x2, y2: fromY + (x2 - x) * slope };
  });
}

/** Where a strip has to be scrolled to for an hour to be in view. */
export function focusScroll(index: number, count: number, viewportPx: number): number {
  "worklet";
  if (viewportPx <= 0 || (index + 1) * HOUR_WIDTH <= viewportPx) return 0;
  const centred = (index + 0.5) * HOUR_WIDTH - viewportPx / 2;
  return Math.max(0, Math.min(centred, count * HOUR_WIDTH - viewportPx));
}
