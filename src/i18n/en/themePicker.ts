/**
 * English texts for choosing, previewing and applying a theme.
 */
export const themePicker = {
  title: "Theme",
  previewLabel: "Preview",
  previewPrimary: "Primary",
  previewSecondary: "Secondary",
  boldLabel: "Bold",
  adaptiveLabel: "Adaptive",
  apply: "Apply",
  system: "System",
};
