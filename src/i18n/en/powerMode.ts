/**
 * Texts for the choice between smooth, quick updates and slower ones that spare the battery.
 */
export const powerMode = {
  title: "Power Mode",
  description: "Choose how often the compass and your position update.",
  normalTitle: "Normal",
  normalSubtitle: "The smoothest compass and the quickest position updates.",
  saverTitle: "Power saver",
  saverSubtitle: "Slower updates, for a battery that lasts longer.",
};
