/** Less high than this, as on a phone held sideways, things stand beside each other. */
export const LOW_WINDOW_PX = 480;
