/*
 * Paints a full-size base color, lays the theme's texture and vignette over it, and draws the
 * children last, so that they are on top.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { useM3Colors, useThemeEffect } from "@/theme/ThemeContext";
import { CarbonTexture } from "@/ui/CarbonTexture";
import { ThemeVignette } from "@/ui/ThemeVignette";

/** A full screen with the theme's decoration behind it. */
export function ThemeBackground({ children }: { children?: ReactNode }) {
  const colors = useM3Colors();
  const { backgroundImage, hasVignette, opaqueBackground } = useThemeEffect();
  // A texture or a vignette alone is enough to choose the opaque color; a theme with neither uses
  // the plain surface color.
  const backgroundColor = backgroundImage || hasVignette ? opaqueBackground : colors.surface;
  return (
    <View style={{ flex: 1, backgroundColor }}>
      {backgroundImage && <CarbonTexture source={backgroundImage} />}
      {hasVignette && <ThemeVignette />}
      {children}
    </View>
  );
}
