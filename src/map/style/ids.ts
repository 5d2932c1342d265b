/** Streets, water and names, in the OpenMapTiles schema. */
export const VECTOR_SOURCE = "openmaptiles";
/** Heights, in terrarium form. */
export const DEM_SOURCE = "terrain-dem";

/** What the app draws on a map lies below this layer, and so below all names. */
export const FIRST_LABEL_LAYER_ID = "road-labels-minor";
