import { useWindowDimensions } from "react-native";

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

/** The width of the phone for which the sizes of the large readouts are chosen. */
const REFERENCE_WIDTH = 390;

/**
 * For large readouts, which leave the system's text size aside: they are big already, and fill their
 * line on the reference phone. Gives the size at which a reference size is drawn on this one.
 */
export function useReferenceFontSize(): (referenceSize: number) => number {
  const { width, height } = useWindowDimensions();
  const scale = Math.min(1.2, Math.max(0.8, Math.min(width, height) / REFERENCE_WIDTH));
  return (referenceSize) => Math.round(referenceSize * scale);
}
