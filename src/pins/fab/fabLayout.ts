import { compactScale } from "@/ui/layout/compactScale";
import { FAB_BOTTOM, FAB_EDGE_MARGIN, FAB_SIZE, FAB_STACK_GAP } from "@/ui/layout/fabMetrics";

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
  const needed = itemCount * ITEM_HEIGHT * compact;
  const scale = compact * Math.min(1, Math.max(MIN_FIT, available / needed));
  return { main, item: FAB_ITEM_SIZE * scale, gap: FAB_STACK_GAP * scale, scale };
}

const ITEM_SPAN = 0.62;
const MAX_STAGGER = 0.12;

/** The part of the opening in which an item grows; the one next to the button is number 0. */
export function itemWindow(index: number, itemCount: number): [number, number] {
  const stagger = itemCount <= 1 ? MAX_STAGGER : Math.min(MAX_STAGGER, 0.69 / (itemCount - 1));
  return [index * stagger, Math.min(1, index * stagger + ITEM_SPAN)];
}
