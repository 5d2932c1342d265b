import { Platform, type StyleProp, StyleSheet, type TextStyle } from "react-native";
import { Fonts } from "@/theme/fonts";

const fallbackFace = (family: string, fontWeight: TextStyle["fontWeight"]) => ({
  fontFamily: Platform.OS === "web" ? `${family}, System` : family,
  fontWeight,
});

const STYLES: Record<string, TextStyle | undefined> = StyleSheet.create({
  [Fonts.regular]: fallbackFace(Fonts.regular, "400"),
  [Fonts.medium]: fallbackFace(Fonts.medium, "500"),
  [Fonts.semiBold]: fallbackFace(Fonts.semiBold, "600"),
  [Fonts.bold]: fallbackFace(Fonts.bold, "700"),
});

/**
 * The app's fonts have Latin letters only; others come from the system's fonts. Browsers must be told
 * so, and Android chooses the weight by `fontWeight` alone.
 */
export function everyScript(style: StyleProp<TextStyle>): TextStyle | undefined {
  const family = StyleSheet.flatten(style)?.fontFamily;
  return family === undefined ? undefined : STYLES[family];
}
