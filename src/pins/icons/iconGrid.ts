const COLUMN_PX = 72;
const MIN_COLUMNS = 4;
const MAX_COLUMNS = 6;

export function gridColumns(widthPx: number): number {
  return Math.min(MAX_COLUMNS, Math.max(MIN_COLUMNS, Math.floor(widthPx / COLUMN_PX)));
}

/** How near its end a strip may stand and still count as scrolled to it. */
const EDGE_PX = 4;

export interface StripState {
  offset: number;
  contentWidth: number;
  width: number;
}

/** Where content goes on beyond the strip. */
export function hiddenEdges({ offset, contentWidth, width }: StripState) {
  return { left: offset > EDGE_PX, right: contentWidth - width - offset > EDGE_PX };
}

const TAB_MARGIN_PX = 16;

/** The offset that brings a tab into view, with a little room beside it. */
export function offsetForTab(
  tab: { x: number; width: number },
  stripWidth: number,
  rtl: boolean,
): number {
  const offset = rtl ? tab.x + tab.width + TAB_MARGIN_PX - stripWidth : tab.x - TAB_MARGIN_PX;
  return Math.max(0, offset);
}
