import { useWindowDimensions } from "react-native";

/** Font families; each weight is a family of its own. */
export const Fonts = {
  regular: "GoogleSansFlex",
  medium: "GoogleSansFlex-Medium",
  semiBold: "GoogleSansFlex-SemiBold",
  bold: "GoogleSansFlex-Bold",
} as const;

/** Icon fonts by style. */
export const GLYPH_FONTS = {
  solid: "FontAwesome6-Solid",
  regular: "FontAwesome6-Regular",
  brand: "FontAwesome6-Brands",
} as const;

/** Limit for the system's font scale: larger texts don't fit controls such as the 32 px pills. */
export const MAX_FONT_SCALE = 1.3;

/** Window width for which the sizes of the large readouts were chosen. */
const REFERENCE_WIDTH = 390;

/**
 * Scales the font size of large readouts with the window. They ignore the system's font scale, since
 * they fill their line already.
 */
export function useReferenceFontSize(): (referenceSize: number) => number {
  const { width, height } = useWindowDimensions();
  const scale = Math.min(1.2, Math.max(0.8, Math.min(width, height) / REFERENCE_WIDTH));
  return (referenceSize) => Math.round(referenceSize * scale);
}
