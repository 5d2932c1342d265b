import brands from "@assets/fonts/FontAwesome6-brands.woff2";
import regularGlyphs from "@assets/fonts/FontAwesome6-regular.woff2";
import solid from "@assets/fonts/FontAwesome6-solid.woff2";
import regular from "@assets/fonts/GoogleSansFlex_400Regular_ROND60.woff2";
import medium from "@assets/fonts/GoogleSansFlex_500Medium_ROND60.woff2";
import semiBold from "@assets/fonts/GoogleSansFlex_600SemiBold_ROND60.woff2";
import bold from "@assets/fonts/GoogleSansFlex_700Bold_ROND60.woff2";
import { Fonts, GLYPH_FONTS } from "./fonts";

/** The same fonts as compressed WOFF2 files, for the download. */
export const FONT_FILES = {
  [Fonts.regular]: regular,
  [Fonts.medium]: medium,
  [Fonts.semiBold]: semiBold,
  [Fonts.bold]: bold,
  [GLYPH_FONTS.solid]: solid,
  [GLYPH_FONTS.regular]: regularGlyphs,
  [GLYPH_FONTS.brand]: brands,
};
