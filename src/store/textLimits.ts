/** Longer names can freeze the text field. */
export const PIN_NAME_MAX_LENGTH = 200;
export const PIN_NOTES_MAX_LENGTH = 1000;
export const GROUP_NAME_MAX_LENGTH = 40;
