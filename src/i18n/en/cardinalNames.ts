/**
 * Full names of the eight directions, keyed like `cardinals`.
 */
export const cardinalNames = {
  n: "North",
  ne: "Northeast",
  e: "East",
  se: "Southeast",
  s: "South",
  sw: "Southwest",
  w: "West",
  nw: "Northwest",
};
