const COLUMN_PX = 72;
const MIN_COLUMNS = 4;
const MAX_COLUMNS = 6;

export function gridColumns(widthPx: number): number {
  return Math.min(MAX_COLUMNS, Math.max(MIN_COLUMNS, Math.floor(widthPx / COLUMN_PX)));
}

/** Tolerance for "scrolled to the end", in px. */
const EDGE_PX = 4;

interface StripState {
  offset: number;
  contentWidth: number;
  width: number;
}

/** Sides at which there is more content. */
export function hiddenEdges({ offset, contentWidth, width }: StripState) {
  return { left: offset > EDGE_PX, right: contentWidth - width - offset > EDGE_PX };
}

const TAB_MARGIN_PX = 16;

/** The scroll offset that brings a tab into view with the least movement. */
export function offsetForTab(
  tab: { x: number; width: number },
  { offset, width }: StripState,
): number {
  const atStart = tab.x - TAB_MARGIN_PX;
  const atEnd = tab.x + tab.width + TAB_MARGIN_PX - width;
  return Math.max(0, Math.min(atStart, Math.max(atEnd, offset)));
}
