import { fitArrow, NAV_ARROW_SIZE } from "@/navigate/arrow/geometry";

/** Size of the arrow in a low window, as a share of its height. */
const LOW_SHARE = 0.6;
const REVEAL_ARROW_SCALE = 0.54;
const REVEAL_ARROW_MARGIN = 8;
/** Height of the map covered by the arrow after the guess. */
export const RESULT_ARROW_ROOM = NAV_ARROW_SIZE * REVEAL_ARROW_SCALE + REVEAL_ARROW_MARGIN;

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

/** While aiming: the centre of the screen, if the texts leave enough room. */
export function aimPlace({ height }: Window, top: number, bottom: number): ArrowPlace {
  const { offset, scale } = fitArrow({
    areaHeight: height,
    top,
    bottom,
    maxSize: NAV_ARROW_SIZE,
  });
  return { x: 0, y: offset, scale };
}

/** While aiming in a low window: the centre of the half without texts. */
export function lowAimPlace({ width, height, isRtl }: Window): ArrowPlace {
  const scale = Math.min(1, (height * LOW_SHARE) / NAV_ARROW_SIZE);
  return { x: ((isRtl ? -1 : 1) * width) / 4, y: 0, scale };
}

/** After the guess: the corner of the map. */
export function resultPlace(
  { width, height, isRtl }: Window,
  mapTop: number,
  sideInset: number,
): ArrowPlace {
  const reach = (NAV_ARROW_SIZE * REVEAL_ARROW_SCALE) / 2 + REVEAL_ARROW_MARGIN;
  const x = width / 2 - sideInset - reach;
  return { x: isRtl ? -x : x, y: mapTop + reach - height / 2, scale: REVEAL_ARROW_SCALE };
}
