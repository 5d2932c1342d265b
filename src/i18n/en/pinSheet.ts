/**
 * Texts for a pin's options, with its name in the title.
 */
export const pinSheet = {
  navigate: "Navigate",
  edit: "Edit",
  title: "{{name}} options",
};
