/*
 * Stacks surface effects in a frame of fixed height: the carbon texture, the vignette, and a
 * frosted panel with text and two notification dots. Later siblings are drawn over earlier ones,
 * so the order puts the panel above the effects that it frosts.
 */
import { StyleSheet, View } from "react-native";
import { getThemeBackgroundImage } from "@/theme/backgroundImage";
import { Fonts } from "@/theme/fonts";
import { CARBON_THEME_SEED } from "@/theme/seeds";
import { useM3Colors } from "@/theme/ThemeContext";
import { NotificationDot } from "@/ui/status/NotificationDot";
import { CarbonTexture } from "@/ui/surface/CarbonTexture";
import { FrostedGlass } from "@/ui/surface/FrostedGlass";
import { ThemeVignette } from "@/ui/surface/ThemeVignette";
import { Text } from "@/ui/text/Text";

/**
 * Looked up once, when the module loads. If there is no image, the texture is left out and the
 * frame's own background shows.
 */
const CARBON = getThemeBackgroundImage(CARBON_THEME_SEED);

export function SurfaceSection() {
  const colors = useM3Colors();
  return (
    <View style={styles.frame}>
      {CARBON && <CarbonTexture source={CARBON} />}
      <ThemeVignette />
      <FrostedGlass style={styles.panel}>
        <Text style={[styles.text, { color: colors.onSecondaryContainer }]}>Frosted glass</Text>
        <NotificationDot />
        <NotificationDot ringColor={colors.primary} />
      </FrostedGlass>
    </View>
  );
}

/**
 * The hidden overflow cuts the layers to the frame's rounded corners. The dark background is fixed
 * and doesn't follow the theme.
 */
const styles = StyleSheet.create({
  frame: {
    height: 240,
    marginHorizontal: 16,
    borderRadius: 24,
    overflow: "hidden",
    backgroundColor: "#0a0a0a",
    alignItems: "center",
    justifyContent: "center",
  },
  panel: { flexDirection: "row", alignItems: "center", gap: 12, padding: 16, borderRadius: 24 },
  text: { fontFamily: Fonts.medium, fontSize: 15 },
});
