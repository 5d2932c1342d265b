/** Streets, water and names, in the OpenMapTiles schema. */
export const VECTOR_SOURCE = "openmaptiles";
/** Heights, in terrarium form. */
export const DEM_SOURCE = "terrain-dem";
