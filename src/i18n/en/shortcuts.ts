/**
 * English labels for two shortcuts: searching and marking a location.
 */
export const shortcuts = {
  search: "Search",
  markLocation: "Mark location",
};
