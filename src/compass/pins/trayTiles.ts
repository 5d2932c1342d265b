const MAX_TILES = 5;
export const BADGE_SIZE = 36;
/** Distance between the middles of two tiles, if there is room. */
const PITCH = 66;
/** Distances below neighbouring tiles would touch with less. */
const MIN_PITCH = 42;

interface TrayTiles {
  shown: number;
  /** Number of pins without a tile, shown on one more tile. */
  more: number;
  /** From the middle of one tile to that of the next. */
  pitch: number;
}

/** How many nearby pins get a tile of their own in a row of this width, and how far apart. */
export function trayTiles(pinCount: number, roomPx: number): TrayTiles {
  const places = 1 + Math.floor((roomPx - BADGE_SIZE) / MIN_PITCH);
  const fitsAll = pinCount <= Math.min(MAX_TILES, places);
  const shown = fitsAll ? pinCount : Math.min(MAX_TILES, places - 1);
  const gaps = fitsAll ? shown - 1 : shown;
  const pitch = gaps > 0 ? Math.min(PITCH, (roomPx - BADGE_SIZE) / gaps) : PITCH;
  return { shown, more: pinCount - shown, pitch };
}
