/**
 * Letters for east, south and west; north has no key.
 */
export const cardinalsRose = {
  e: "E",
  s: "S",
  w: "W",
};
