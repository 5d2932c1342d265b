/** Typical corner radius of a phone display, not read from the device. */
export const DISPLAY_CORNER_RADIUS_PX = 24;
