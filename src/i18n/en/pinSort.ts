/**
 * Labels for the three orders of a pin list.
 */
export const pinSort = {
  distance: "Sort by distance",
  added: "Sort by date added",
  name: "Sort by name",
};
