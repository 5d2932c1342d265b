/**
 * Look of a trail's line and ends; pins derive sizes from it.
 */
export const TRAIL_START_GLYPH = "location-dot";
export const TRAIL_END_GLYPH = "flag";
export const TRAIL_START_ANCHOR = "bottom";
export const TRAIL_END_ANCHOR = "bottom-left";
export const TRAIL_MARKER_SIZE = 26;
export const TRAIL_LINE_WIDTH = 4;
