/**
 * Texts for choosing among three haptic profiles, each with a title and a subtitle; only the
 * textured one has a footnote, on its battery use.
 */
export const hapticProfile = {
  title: "Haptic Profile",
  description: "Choose how the compass and app feel as you use them. Tap an option to preview it.",
  offTitle: "Off",
  offSubtitle: "No haptics anywhere in the app.",
  standardTitle: "Standard",
  standardSubtitle: "A tap on cardinal directions, pin locks, and interactions.",
  texturedTitle: "Textured",
  texturedSubtitle:
    "A bump for every tick mark on the dial. Heavy on N/S/E/W, medium on major ticks, light on minor ticks.",
  texturedFootnote: "Uses more battery.",
};
