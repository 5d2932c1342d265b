/**
 * Texts for choosing between true and magnetic north. The numbered paragraphs depend on their
 * order: the first two define each north, the third names the gap between them declination, and
 * the last two use that word to say what each choice does.
 */
export const northReference = {
  title: "North Reference",
  trueTitle: "True North",
  trueSubtitle: "Points to the North Pole and matches your maps.",
  magneticTitle: "Magnetic North",
  magneticSubtitle: "Points where a compass needle points.",
  recommendation: "Keep True North unless you have a reason to change it.",
  explainerHeading: "What's the difference?",
  explainerP1: "True north is the direction of the geographic North Pole — the top of most maps.",
  explainerP2:
    "Magnetic north is where a compass needle points. It lies away from the pole, and it drifts a little every year.",
  explainerP3:
    "The gap between the two is called magnetic declination. It depends on where you are, and can reach 20° or more.",
  explainerP4:
    "With True North, Pellmora uses your GPS position to correct for declination, so your headings match a paper map.",
  explainerP5: "With Magnetic North, you see the raw sensor reading, as on a baseplate compass.",
};
