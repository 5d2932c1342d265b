/** Size in px at which the arrow is drawn, before it is scaled to the free space. */
export const NAV_ARROW_SIZE = 240;

const MARGIN_PX = 16;
const MIN_SIZE_PX = 150;

/** Free space for the arrow, between the texts above and below it; px from the top of its area. */
export interface ArrowRoom {
  /** 0 until it is measured. */
  areaHeight: number;
  top: number;
  bottom: number;
  maxSize: number;
}

/**
 * Scale of the arrow and its offset from the middle of the area: as large as fits, and as near to the
 * middle as possible.
 */
export function fitArrow({ areaHeight, top, bottom, maxSize }: ArrowRoom) {
  if (areaHeight <= 0) return { scale: 1, offset: 0 };
  const from = top + MARGIN_PX;
  const to = bottom - MARGIN_PX;
  const size = Math.max(MIN_SIZE_PX, Math.min(maxSize, to - from));
  const highest = from + size / 2;
  const lowest = to - size / 2;
  const center =
    highest > lowest ? (from + to) / 2 : Math.max(highest, Math.min(lowest, areaHeight / 2));
  return { scale: size / NAV_ARROW_SIZE, offset: center - areaHeight / 2 };
}

/** SVG path of an arc around (c, c) that spans `halfAngleDeg` on either side of straight up. */
export function arcPath(c: number, r: number, halfAngleDeg: number): string {
  const at = (deg: number) => {
    const rad = (deg * Math.PI) / 180;
    return `${(c + r * Math.sin(rad)).toFixed(2)} ${(c - r * Math.cos(rad)).toFixed(2)}`;
  };
  const isLarge = halfAngleDeg > 90 ? 1 : 0;
  return `M ${at(-halfAngleDeg)} A ${r} ${r} 0 ${isLarge} 1 ${at(halfAngleDeg)}`;
}

export const RING_COUNT = 2;
const RING_PEAK_OPACITY = 0.7;
const MIN_DUTY = 0.0001;

/** A sonar ring grows and fades out during its share (`duty`) of the cycle. */
export function ringAt(
  progress: number,
  duty: number,
  expand: number,
): { opacity: number; scale: number } {
  "worklet";
  const age = Math.min(1, progress / Math.max(duty, MIN_DUTY));
  return { opacity: (1 - age) * RING_PEAK_OPACITY, scale: 1 + age * expand };
}
