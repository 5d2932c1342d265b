/**
 * Holds the single text of this group, under its own key.
 */
export const trimAdjust = {
  intro: "",
};
