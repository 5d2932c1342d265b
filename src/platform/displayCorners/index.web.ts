/** A page has square corners. */
export const DISPLAY_CORNER_RADIUS_PX = 0;
