import brands from "@assets/fonts/FontAwesome6-brands.ttf";
import regularGlyphs from "@assets/fonts/FontAwesome6-regular.ttf";
import solid from "@assets/fonts/FontAwesome6-solid.ttf";
import regular from "@assets/fonts/GoogleSansFlex_400Regular_ROND60.ttf";
import medium from "@assets/fonts/GoogleSansFlex_500Medium_ROND60.ttf";
import semiBold from "@assets/fonts/GoogleSansFlex_600SemiBold_ROND60.ttf";
import bold from "@assets/fonts/GoogleSansFlex_700Bold_ROND60.ttf";
import { Fonts, GLYPH_FONTS } from "./fonts";

/** Font files by family name. */
export const FONT_FILES = {
  [Fonts.regular]: regular,
  [Fonts.medium]: medium,
  [Fonts.semiBold]: semiBold,
  [Fonts.bold]: bold,
  [GLYPH_FONTS.solid]: solid,
  [GLYPH_FONTS.regular]: regularGlyphs,
  [GLYPH_FONTS.brand]: brands,
};
