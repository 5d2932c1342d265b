import flags from "@assets/fonts/TwemojiCountryFlags.woff2";

const family = "TwemojiCountryFlags";

/** Some systems have no flag emoji. */
export const FLAG_FONT: { family?: string; files: Record<string, number> } = {
  family,
  files: { [family]: flags },
};
