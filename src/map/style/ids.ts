/** Source of the vector tiles, in the OpenMapTiles schema. */
export const VECTOR_SOURCE = "openmaptiles";
/** Source of the elevation tiles. */
export const DEM_SOURCE = "terrain-dem";

/** The app inserts its own lines and areas below this layer, so that all labels stay readable. */
export const FIRST_LABEL_LAYER_ID = "road-labels-minor";
