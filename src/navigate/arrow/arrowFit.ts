/** The arrow as it is drawn; it is then scaled to the room there is. */
export const NAV_ARROW_SIZE = 240;

const MARGIN_PX = 16;
const LEAST_SIZE_PX = 150;

/** The part of the arrow's area that no text needs, in px from its top. */
export interface ArrowRoom {
  /** 0 until it is measured. */
  areaHeight: number;
  top: number;
  bottom: number;
  maxSize: number;
}

/** The arrow as large as its room allows, and in the middle of the screen if it can be. */
export function fitArrow({ areaHeight, top, bottom, maxSize }: ArrowRoom) {
  if (areaHeight <= 0) return { scale: 1, offset: 0 };
  const from = top + MARGIN_PX;
  const to = bottom - MARGIN_PX;
  const size = Math.max(LEAST_SIZE_PX, Math.min(maxSize, to - from));
  const highest = from + size / 2;
  const lowest = to - size / 2;
  const center =
    highest > lowest ? (from + to) / 2 : Math.max(highest, Math.min(lowest, areaHeight / 2));
  return { scale: size / NAV_ARROW_SIZE, offset: center - areaHeight / 2 };
}
