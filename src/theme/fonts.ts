import { PixelRatio, useWindowDimensions } from "react-native";

/** Weights are chosen through the family name. */
export const Fonts = {
  regular: "GoogleSansFlex",
  medium: "GoogleSansFlex-Medium",
  semiBold: "GoogleSansFlex-SemiBold",
  bold: "GoogleSansFlex-Bold",
} as const;

/** The glyphs' fonts, by style. */
export const GLYPH_FONTS = {
  solid: "FontAwesome6-Solid",
  regular: "FontAwesome6-Regular",
  brand: "FontAwesome6-Brands",
} as const;

/**
 * How far the system's text size may enlarge the app's texts: the largest that still fits the
 * controls of fixed height, such as the 32 px pills.
 */
export const MAX_FONT_SCALE = 1.3;

/** A font size as it is drawn, for shapes that must match the text beside them. */
export function useReferenceFontSize(size: number): number {
  // The window's dimensions change together with the system's text size.
  useWindowDimensions();
  return size * Math.min(PixelRatio.getFontScale(), MAX_FONT_SCALE);
}
