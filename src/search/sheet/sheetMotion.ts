/** Height of the handle with its margins. */
export const MAP_SHEET_HANDLE_AREA = 28;
export const SNAP_SPRING = { damping: 22, stiffness: 250, mass: 0.8 };
/** A released sheet snaps to where its speed would carry it in this time. */
const FLING_PROJECTION_S = 0.15;
/** Share of the finger's movement beyond the lowest and highest snap. */
const OVERDRAG_RESISTANCE = 0.25;
/** Movement that starts a drag, in px. */
const DRAG_SLOP = 10;

interface SheetTouch {
  /** Movement since the touch began, in px. */
  dx: number;
  dy: number;
  isOnList: boolean;
  /** Whether the list scrolls, which it does at the highest snap. */
  scrolls: boolean;
  scrollY: number;
}

/** Whether a moving finger drags the sheet, or its content handles the touch. */
export function decideMapSheetDrag(touch: SheetTouch): "drag" | "leave" | "wait" {
  "worklet";
  const { dx, dy, isOnList, scrolls, scrollY } = touch;
  if (Math.abs(dx) > Math.abs(dy)) return Math.abs(dx) > DRAG_SLOP ? "leave" : "wait";
  if (Math.abs(dy) <= DRAG_SLOP) return "wait";
  if (!isOnList || !scrolls) return "drag";
  // At the top of the list, a finger moving down drags the sheet.
  return dy > 0 && scrollY <= 0 ? "drag" : "leave";
}

/** Height of the sheet for a finger at this height. */
export function draggedHeight(fingerHeight: number, snaps: readonly number[]): number {
  "worklet";
  const lowest = snaps[0]!;
  const highest = snaps[snaps.length - 1]!;
  const within = Math.min(highest, Math.max(lowest, fingerHeight));
  return within + (fingerHeight - within) * OVERDRAG_RESISTANCE;
}

/** Snap of a released sheet; its speed is in px per second, positive downwards. */
export function settledIndex(height: number, speedY: number, snaps: readonly number[]): number {
  "worklet";
  const projected = height - speedY * FLING_PROJECTION_S;
  let nearest = 0;
  for (let index = 1; index < snaps.length; index++) {
    if (Math.abs(snaps[index]! - projected) < Math.abs(snaps[nearest]! - projected)) {
      nearest = index;
    }
  }
  return nearest;
}

/** How far the keyboard raises the sheet. */
export function keyboardLift(keyboardPx: number, height: number, ceiling: number): number {
  "worklet";
  return Math.max(0, Math.min(keyboardPx, ceiling - height));
}
