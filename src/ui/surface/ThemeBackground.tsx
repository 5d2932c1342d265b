/*
 * Stacks a screen's content on the background that the current theme asks for.
 */
import { StyleSheet, View, type ViewProps } from "react-native";
import { useThemeEffect } from "@/theme/ThemeContext";
import { CarbonTexture } from "./CarbonTexture";
import { ThemeVignette } from "./ThemeVignette";

/** Draws the theme's background behind its children. */
export function ThemeBackground({ children, ...props }: ViewProps) {
  const { backgroundImage, hasVignette, opaqueBackground } = useThemeEffect();
  // Later siblings are drawn on top, so the vignette also darkens the texture, and the children
  // stay unaffected by both.
  return (
    <View {...props} style={[styles.fill, { backgroundColor: opaqueBackground }]}>
      {backgroundImage && <CarbonTexture source={backgroundImage} />}
      {hasVignette && <ThemeVignette />}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
