import { fitArrow, NAV_ARROW_SIZE } from "@/navigate/arrow/geometry";

/** Size in a low window, as a share of its height. */
const LOW_SHARE = 0.6;
const RESULT_SCALE = 0.54;
const RESULT_MARGIN = 8;
/** Part of the map behind the arrow. */
export const RESULT_ARROW_ROOM = NAV_ARROW_SIZE * RESULT_SCALE + RESULT_MARGIN;

/** Offset of the arrow from the window's centre, and its size. */
export interface ArrowPlace {
  x: number;
  y: number;
  scale: number;
}

interface Window {
  width: number;
  height: number;
  /** Right-to-left layout. */
  isRtl: boolean;
}

/** Centred on the screen, if the texts leave enough room. */
export function aimPlace({ height }: Window, top: number, bottom: number): ArrowPlace {
  const { offset, scale } = fitArrow({
    areaHeight: height,
    top,
    bottom,
    maxSize: NAV_ARROW_SIZE,
  });
  return { x: 0, y: offset, scale };
}

/** Centred in the half without texts. */
export function lowAimPlace({ width, height, isRtl }: Window): ArrowPlace {
  const scale = Math.min(1, (height * LOW_SHARE) / NAV_ARROW_SIZE);
  return { x: ((isRtl ? -1 : 1) * width) / 4, y: 0, scale };
}

/** In the corner of the map. */
export function resultPlace(
  { width, height, isRtl }: Window,
  mapTop: number,
  sideInset: number,
): ArrowPlace {
  const reach = (NAV_ARROW_SIZE * RESULT_SCALE) / 2 + RESULT_MARGIN;
  const x = width / 2 - sideInset - reach;
  return { x: isRtl ? -x : x, y: mapTop + reach - height / 2, scale: RESULT_SCALE };
}
