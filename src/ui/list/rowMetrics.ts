/** Tile size in rows of pins and imports. */
export const ROW_TILE_SIZE = 48;
/** Gap before and after the text. */
export const ROW_TILE_GAP = 12;
/** Border included. */
export const ROW_PADDING = 12;
export const SELECTED_ROW_BORDER_WIDTH = 3;
