/**
 * Texts for choosing the language, and for the restart that a new layout direction needs.
 */
export const language = {
  title: "Language",
  description:
    "Choose the language for Pellmora. “System Default” follows the language set on your phone.",
  systemDefault: "System Default",
  restartTitle: "Restart required",
  restartMessage: "Pellmora needs to restart to apply the new layout direction.",
  restartNow: "Restart now",
};
