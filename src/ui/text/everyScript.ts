import { Platform, type StyleProp, StyleSheet, type TextStyle } from "react-native";
import { Fonts } from "@/theme/fonts";

const fallbackFace = (family: string, fontWeight: TextStyle["fontWeight"]) => ({
  fontFamily: `${family}, System`,
  fontWeight,
});

const STYLES: Record<string, TextStyle | undefined> = StyleSheet.create({
  [Fonts.regular]: fallbackFace(Fonts.regular, "400"),
  [Fonts.medium]: fallbackFace(Fonts.medium, "500"),
  [Fonts.semiBold]: fallbackFace(Fonts.semiBold, "600"),
  [Fonts.bold]: fallbackFace(Fonts.bold, "700"),
});

/** Fallback fonts for browsers: the app's font has Latin letters only. Phones need none. */
export function everyScript(style: StyleProp<TextStyle>): TextStyle | undefined {
  if (Platform.OS !== "web") return undefined;
  const family = StyleSheet.flatten(style)?.fontFamily;
  return family === undefined ? undefined : STYLES[family];
}
