/**
 * Texts for reaching a place and taking a photo there.
 */
export const arrival = {
  nearby: "Nearby",
  youveArrived: "You've arrived",
  takePhoto: "Take a photo",
  updatePhoto: "Update photo",
  discardPhoto: "Discard new photo",
};
