import { fitArrow, NAV_ARROW_SIZE } from "@/navigate/arrow/geometry";

/** Beside texts, so much of the window's height. */
const LOW_SHARE = 0.6;
const RESULT_SCALE = 0.54;
const RESULT_MARGIN = 8;
/** So much of the map lies behind the arrow then. */
export const RESULT_ARROW_ROOM = NAV_ARROW_SIZE * RESULT_SCALE + RESULT_MARGIN;

/** Where an arrow's middle lies, from that of the window, and how large it is. */
export interface ArrowPlace {
  x: number;
  y: number;
  scale: number;
}

interface Window {
  width: number;
  height: number;
  /** Reading runs to the left there. */
  isRtl: boolean;
}

/** In the middle of the screen, if what stands above and below leaves it room there. */
export function aimPlace({ height }: Window, top: number, bottom: number): ArrowPlace {
  const { offset, scale } = fitArrow({
    areaHeight: height,
    top,
    bottom,
    maxSize: NAV_ARROW_SIZE,
  });
  return { x: 0, y: offset, scale };
}

/** In the middle of the half that the texts leave free. */
export function lowAimPlace({ width, height, isRtl }: Window): ArrowPlace {
  const scale = Math.min(1, (height * LOW_SHARE) / NAV_ARROW_SIZE);
  return { x: ((isRtl ? -1 : 1) * width) / 4, y: 0, scale };
}

/** Out of the way, at the far corner of the map. */
export function resultPlace(
  { width, height, isRtl }: Window,
  mapTop: number,
  sideInset: number,
): ArrowPlace {
  const reach = (NAV_ARROW_SIZE * RESULT_SCALE) / 2 + RESULT_MARGIN;
  const x = width / 2 - sideInset - reach;
  return { x: isRtl ? -x : x, y: mapTop + reach - height / 2, scale: RESULT_SCALE };
}
