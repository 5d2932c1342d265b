import { compactScale } from "@/ui/layout/compactScale";
import { GROUPED_ROW_GAP } from "@/ui/list/groupedRows";
import { ROW_PADDING, ROW_TILE_SIZE } from "@/ui/list/rowMetrics";
import type { PinListItem } from "./listItems";

/** Horizontal inset of the rows. */
export const ROW_INSET = 16;

export const NAME_TEXT = { fontSize: 16, lineHeight: 22 };
export const SMALL_TEXT = { fontSize: 14, lineHeight: 20 };

export function scaledText(text: typeof NAME_TEXT, textScale: number): typeof NAME_TEXT {
  return { fontSize: text.fontSize * textScale, lineHeight: text.lineHeight * textScale };
}

export interface ListMetrics {
  /** Scale of boxes, gaps and single glyphs. */
  rowScale: number;
  /** Scale of text and the glyphs in it. */
  textScale: number;
  /** Includes the gap below the row. */
  rowHeight: number;
  headerHeight: number;
}

/**
 * Rows shrink on low windows and grow with the system's text size. All heights are computed before
 * layout, for `getItemLayout`.
 */
export function listMetrics(windowHeight: number, fontScale: number): ListMetrics {
  const rowScale = compactScale(windowHeight, 800, 0.78);
  const textScale = compactScale(windowHeight, 800, 0.88);
  const linesPx = (NAME_TEXT.lineHeight + SMALL_TEXT.lineHeight) * textScale * fontScale;
  const contentPx = Math.max(ROW_TILE_SIZE * rowScale, linesPx);
  return {
    rowScale,
    textScale,
    rowHeight: Math.ceil(2 * ROW_PADDING * rowScale + contentPx) + GROUPED_ROW_GAP,
    headerHeight: Math.ceil(24 * rowScale + SMALL_TEXT.lineHeight * textScale * fontScale),
  };
}

/** Offset of each item, and the end of the last one. */
export function itemOffsets(
  items: readonly PinListItem[],
  heightOf: (item: PinListItem) => number,
): number[] {
  const offsets = [0];
  for (const [index, item] of items.entries()) offsets.push(offsets[index]! + heightOf(item));
  return offsets;
}
