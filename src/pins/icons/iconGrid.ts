const COLUMN_PX = 72;
const MIN_COLUMNS = 4;
const MAX_COLUMNS = 6;

export function gridColumns(widthPx: number): number {
  return Math.min(MAX_COLUMNS, Math.max(MIN_COLUMNS, Math.floor(widthPx / COLUMN_PX)));
}

/** How near its end a strip may stand and still count as scrolled to it. */
const EDGE_PX = 4;

interface StripState {
  offset: number;
  contentWidth: number;
  width: number;
}

/** Where content goes on beyond the strip. */
export function hiddenEdges({ offset, contentWidth, width }: StripState) {
  return { left: offset > EDGE_PX, right: contentWidth - width - offset > EDGE_PX };
}

const TAB_MARGIN_PX = 16;

/** The nearest offset at which a tab is in view, with a little room on either side. */
export function offsetForTab(
  tab: { x: number; width: number },
  { offset, width }: StripState,
): number {
  const atStart = tab.x - TAB_MARGIN_PX;
  const atEnd = tab.x + tab.width + TAB_MARGIN_PX - width;
  return Math.max(0, Math.min(atStart, Math.max(atEnd, offset)));
}
