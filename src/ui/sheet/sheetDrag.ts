/** Height of the band with the handle: a drag that starts there always moves the sheet. */
export const HANDLE_AREA_HEIGHT = 36;

const DRAG_SLOP = 8;
const DISMISS_THRESHOLD = 80;
const VELOCITY_THRESHOLD = 500;

interface SheetTouch {
  /** Movement since touch-down, in px. */
  dx: number;
  dy: number;
  /** Where the touch began, from the top of the sheet. */
  startY: number;
  /** How far the content is scrolled. */
  scrollY: number;
  /** A control has locked the sheet, or the sheet is closing. */
  locked: boolean;
}

/** Whether a touch drags the sheet or is left to the content. */
export function decideSheetDrag(touch: SheetTouch): "drag" | "leave" | "wait" {
  "worklet";
  const { dx, dy, startY, scrollY, locked } = touch;
  if (locked) return "leave";
  if (Math.abs(dx) > Math.abs(dy)) return Math.abs(dx) > DRAG_SLOP ? "leave" : "wait";
  if (dy < -DRAG_SLOP) return "leave";
  if (dy <= DRAG_SLOP) return "wait";
  return startY > HANDLE_AREA_HEIGHT && scrollY > 0 ? "leave" : "drag";
}

/** Whether a release at this distance and speed (px per second) closes the sheet. */
export function dismissesSheet(distance: number, speedY: number): boolean {
  "worklet";
  return distance > DISMISS_THRESHOLD || speedY > VELOCITY_THRESHOLD;
}
