const MAX_TILES = 5;
export const TILE_WIDTH = 56;
const TILE_GAP = 10;

/** How many near pins get a tile of their own, and how many the last tile counts. */
export function trayTiles(pinCount: number, roomPx: number): { shown: number; more: number } {
  const places = Math.floor((roomPx + TILE_GAP) / (TILE_WIDTH + TILE_GAP));
  const all = pinCount <= Math.min(MAX_TILES, places);
  const shown = all ? pinCount : Math.min(MAX_TILES, places - 1);
  return { shown, more: pinCount - shown };
}
