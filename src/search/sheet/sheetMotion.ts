/** A fling carries the sheet as far as its speed would in this time. */
const FLING_PROJECTION_S = 0.15;
const OVERDRAG_RESISTANCE = 0.25;
const DRAG_SLOP = 10;

interface SheetTouch {
  /** Movement since the touch began, in px. */
  dx: number;
  dy: number;
  isOnList: boolean;
  /** The sheet stands as tall as it can: its list scrolls. */
  scrolls: boolean;
  scrollY: number;
}

/** Whether the moving finger drags the sheet or belongs to what lies inside for good. */
export function decideMapSheetDrag(touch: SheetTouch): "drag" | "leave" | "wait" {
  "worklet";
  const { dx, dy, isOnList, scrolls, scrollY } = touch;
  if (Math.abs(dx) > Math.abs(dy)) return Math.abs(dx) > DRAG_SLOP ? "leave" : "wait";
  if (Math.abs(dy) <= DRAG_SLOP) return "wait";
  if (!isOnList || !scrolls) return "drag";
  // A list that is at its beginning can't be scrolled back: the finger takes the sheet along.
  return dy > 0 && scrollY <= 0 ? "drag" : "leave";
}

/** The sheet follows the finger between its snaps, and unwillingly beyond them. */
export function draggedHeight(wanted: number, snaps: readonly number[]): number {
  "worklet";
  const lowest = snaps[0]!;
  const highest = snaps[snaps.length - 1]!;
  const within = Math.min(highest, Math.max(lowest, wanted));
  return within + (wanted - within) * OVERDRAG_RESISTANCE;
}

/** The snap nearest to where the sheet is going; speed in px per second, downwards. */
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

/** How far the keyboard raises the sheet; what it covers all the same, the list scrolls past. */
export function keyboardLift(coveredPx: number, height: number, ceiling: number): number {
  "worklet";
  return Math.max(0, Math.min(coveredPx, ceiling - height));
}
