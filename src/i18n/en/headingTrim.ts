/**
 * Texts for a fixed offset against a steady compass error. `subtracts` and `adds` already say the
 * direction in words, so `{{deg}}` takes an amount without a sign: 3 gives "Turns your heading 3°
 * counter-clockwise". At 0° there is no direction to name, which `neutral` and `previewNone`
 * cover. The explainer paragraphs build on one another in order.
 */
export const headingTrim = {
  title: "Alignment Trim",
  intro: "If your compass is always off by the same few degrees, turn it back here.",
  neutral: "No offset · your compass is unchanged",
  subtracts: "Turns your heading {{deg}}° counter-clockwise",
  adds: "Turns your heading {{deg}}° clockwise",
  reset: "Reset to 0°",
  previewLabel: "This badge shows on the compass while a trim is set.",
  previewNone: "No badge shows on the compass at 0°.",
  explainerHeading: "When to use it",
  explainerP1:
    "A case or mount with a magnet can turn your compass by a steady amount. The trim is a fixed offset that turns it back.",
  explainerP2:
    "It isn't a full fix. Interference changes with the direction you face, so a trim that's right facing north can be off facing east.",
  explainerP3:
    "To measure it against the sun or moon, show them on the compass and point your phone toward the real one. Never look straight at the sun. Then tap the trim badge on the compass, and adjust until the one on the dial sits at the top. The badge appears as soon as the trim isn't 0°.",
  explainerP4: "When you take the case off, reset the trim to 0°.",
};
