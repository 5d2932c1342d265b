/** Tile size in rows of pins and imports. */
export const ROW_TILE_SIZE = 48;
/** Space between the row's text and the tiles beside it. */
export const ROW_TILE_GAP = 12;
/** Padding of a row, its border included. */
export const ROW_PADDING = 12;
export const SELECTED_ROW_BORDER_WIDTH = 3;
