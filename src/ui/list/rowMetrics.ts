/** Of rows that begin with a tile: pins, and whatever is about to become one. */
export const ROW_TILE_SIZE = 48;
/** Before and after a row's text. */
export const ROW_TILE_GAP = 12;
/** Border included. */
export const ROW_PADDING = 12;
export const SELECTED_ROW_BORDER_WIDTH = 3;
