/** Inset of settings-style lists from both edges of the screen. */
export const SETTINGS_GUTTER = 24;
/** Gap before a row's value, switch or chevron. */
export const TRAILING_CONTROL_GAP = 20;
