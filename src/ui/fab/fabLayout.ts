import { compactScale } from "@/ui/layout/compactScale";

export const FAB_SIZE = 60;
/** From the bottom safe-area edge to the floating button. */
export const FAB_BOTTOM = 120;
export const FAB_STACK_GAP = 12;
export const FAB_EDGE_MARGIN = 16;
/** What screens keep free above the bottom safe-area edge. */
export const FAB_CLEARANCE = FAB_BOTTOM + FAB_SIZE + FAB_STACK_GAP;

export const FAB_ARROW_RATIO = 0.4;
/** The small face in the settings row that chooses the button's side. */
export const FAB_FACE_ROW_SIZE = 28;

export const FAB_ITEM_SIZE = 52;
const ITEM_HEIGHT = FAB_ITEM_SIZE + FAB_STACK_GAP;
const MIN_FIT = 0.6;

export interface FabSizes {
  main: number;
  item: number;
  gap: number;
  /** Of items, labels and gaps. */
  scale: number;
  /** Items beside each other, where the window is too low for one above the other. */
  columns: 1 | 2;
}

/** On a low window the stack shrinks until it fits above the button. */
export function fabSizes(
  window: { height: number; top: number; bottom: number },
  itemCount: number,
): FabSizes {
  const compact = compactScale(window.height, 750, 0.85);
  const main = FAB_SIZE * compact;
  const available =
    window.height - window.top - window.bottom - FAB_BOTTOM - main - FAB_EDGE_MARGIN;
  const fit = (rows: number) => available / (rows * ITEM_HEIGHT * compact);
  const columns = fit(itemCount) < MIN_FIT ? 2 : 1;
  const scale = compact * Math.min(1, Math.max(MIN_FIT, fit(Math.ceil(itemCount / columns))));
  return { main, item: FAB_ITEM_SIZE * scale, gap: FAB_STACK_GAP * scale, scale, columns };
}

/** The stack's items by rows from top to bottom; only the highest may lack some. */
export function stackRows<Item>(items: readonly Item[], columns: number): readonly Item[][] {
  const lacking = items.length % columns;
  const rows: Item[][] = lacking > 0 ? [items.slice(0, lacking)] : [];
  for (let from = lacking; from < items.length; from += columns) {
    rows.push(items.slice(from, from + columns));
  }
  return rows;
}

const ITEM_SPAN = 0.62;
const MAX_STAGGER = 0.12;

/** The part of the opening in which an item grows; the one next to the button is number 0. */
export function itemWindow(index: number, itemCount: number): [number, number] {
  const stagger = itemCount <= 1 ? MAX_STAGGER : Math.min(MAX_STAGGER, 0.69 / (itemCount - 1));
  return [index * stagger, Math.min(1, index * stagger + ITEM_SPAN)];
}
