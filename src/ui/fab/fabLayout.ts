import { compactScale } from "@/ui/layout/compactScale";

export const FAB_SIZE = 60;
/** Distance from the bottom safe-area edge to the floating button. */
export const FAB_BOTTOM = 120;
export const FAB_STACK_GAP = 12;
export const FAB_EDGE_MARGIN = 16;
/** Height that screens keep free above the bottom safe-area edge. */
export const FAB_CLEARANCE = FAB_BOTTOM + FAB_SIZE + FAB_STACK_GAP;

export const FAB_ARROW_RATIO = 0.4;
/** Size of the face in the settings row for the button's side. */
export const FAB_FACE_ROW_SIZE = 28;

export const FAB_ITEM_SIZE = 52;
const ITEM_HEIGHT = FAB_ITEM_SIZE + FAB_STACK_GAP;
const MIN_FIT = 0.6;

export interface FabSizes {
  main: number;
  item: number;
  gap: number;
  /** Scale of items, labels and gaps. */
  scale: number;
  /** Two columns if the window is too low for one. */
  columns: 1 | 2;
}

/** Sizes of the menu, scaled to fit above the button. */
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

/** Splits the items into columns. The last one, next to the screen's edge, is the longest. */
export function stackColumns<Item>(items: readonly Item[], columns: 1 | 2): readonly Item[][] {
  const half = Math.floor(items.length / 2);
  return columns === 1 ? [[...items]] : [items.slice(0, half), items.slice(half)];
}

const ITEM_SPAN = 0.62;
const MAX_STAGGER = 0.12;

/** Part of the opening animation in which an item grows; item 0 is next to the button. */
export function itemWindow(index: number, itemCount: number): [number, number] {
  const stagger = itemCount <= 1 ? MAX_STAGGER : Math.min(MAX_STAGGER, 0.69 / (itemCount - 1));
  return [index * stagger, Math.min(1, index * stagger + ITEM_SPAN)];
}
