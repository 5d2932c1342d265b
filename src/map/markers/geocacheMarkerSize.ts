/** Diameter of a geocache's marker, and of a place found by the search, in px. */
export const GEOCACHE_MARKER_SIZE = 28;
export const GEOCACHE_MARKER_SELECTED_SIZE = 36;
