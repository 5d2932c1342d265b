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

/** An arc around a point at (c, c), reaching `halfAngleDeg` to either side of straight up. */
export function arcPath(c: number, r: number, halfAngleDeg: number): string {
  const at = (deg: number) => {
    const rad = (deg * Math.PI) / 180;
    return `${(c + r * Math.sin(rad)).toFixed(2)} ${(c - r * Math.cos(rad)).toFixed(2)}`;
  };
  const isLarge = halfAngleDeg > 90 ? 1 : 0;
  return `M ${at(-halfAngleDeg)} A ${r} ${r} 0 ${isLarge} 1 ${at(halfAngleDeg)}`;
}

const PEAK_OPACITY = 0.7;
const LEAST_DUTY = 0.0001;

/** A ring is brightest when it appears and has gone by the end of its share of the cycle. */
export function ringAt(
  progress: number,
  duty: number,
  expand: number,
): { opacity: number; scale: number } {
  "worklet";
  const age = Math.min(1, progress / Math.max(duty, LEAST_DUTY));
  return { opacity: (1 - age) * PEAK_OPACITY, scale: 1 + age * expand };
}
