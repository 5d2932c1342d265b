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

/** Scrolls a tab that isn't in view to the edge where reading starts. */
export function offsetForTab(
  tab: { x: number; width: number },
  { offset, width }: StripState,
  isRtl: boolean,
): number {
  const atLeft = tab.x - TAB_MARGIN_PX;
  const atRight = tab.x + tab.width + TAB_MARGIN_PX - width;
  if (atRight <= offset && offset <= atLeft) return offset;
  return Math.max(0, isRtl ? atRight : atLeft);
}
