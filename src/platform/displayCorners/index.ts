/** Phones don't tell their radius to an app; most have about this. */
export const DISPLAY_CORNER_RADIUS_PX = 24;
