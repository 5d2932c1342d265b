import flags from "@assets/fonts/TwemojiCountryFlags.woff2";

const family = "TwemojiCountryFlags";

/** Some systems draw the letters of a country in place of its flag. */
export const FLAG_FONT: { family?: string; files: Record<string, number> } = {
  family,
  files: { [family]: flags },
};
