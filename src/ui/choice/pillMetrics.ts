/** Across, while a pill shows only its glyph. */
export const PILL_COLLAPSED_SIZE = 44;
