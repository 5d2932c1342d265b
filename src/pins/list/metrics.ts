import { compactScale } from "@/ui/layout/compactScale";
import { GROUPED_ROW_GAP } from "@/ui/list/groupedRows";
import { ROW_PADDING, ROW_TILE_SIZE } from "@/ui/list/rowMetrics";
import type { PinListItem } from "./listItems";

/** From the list's sides to its rows. */
export const ROW_INSET = 16;

export const NAME_TEXT = { fontSize: 16, lineHeight: 22 };
export const SMALL_TEXT = { fontSize: 14, lineHeight: 20 };

export function scaledText(text: typeof NAME_TEXT, textScale: number): typeof NAME_TEXT {
  return { fontSize: text.fontSize * textScale, lineHeight: text.lineHeight * textScale };
}

export interface ListMetrics {
  /** Of boxes, gaps and glyphs that stand alone. */
  rowScale: number;
  /** Of text and the glyphs in it. */
  textScale: number;
  /** With the gap below the row. */
  rowHeight: number;
  headerHeight: number;
}

/**
 * Rows shrink on a low window and grow with the system's text size. Their heights are known before
 * they are drawn: a long list finds its place at once.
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

/** Where each item begins; one more entry tells where the last one ends. */
export function itemOffsets(
  items: readonly PinListItem[],
  heightOf: (item: PinListItem) => number,
): number[] {
  const offsets = [0];
  for (const [index, item] of items.entries()) offsets.push(offsets[index]! + heightOf(item));
  return offsets;
}
