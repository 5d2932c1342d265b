/**
 * Texts for marking a spot away from your position and for building a trail point by point.
 */
export const pickLocation = {
  confirm: "Mark this location",
  distanceFromYou: "{{distance}} from your position",
  distanceToggleHint: "Double tap to switch between rounded and exact distance",
  buildTrail: "Build a trail",
  beginTrail: "Begin trail",
  addPoint: "Add point",
  removePoint: "Remove point",
  saveTrail: "Save trail",
  deleteTrail: "Delete trail",
};
