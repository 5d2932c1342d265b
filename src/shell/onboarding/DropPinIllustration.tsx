/*
 * Draws a static picture of creating a pin: a row of colored icon discs above a button shape.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/** Miniature of the new-pin sheet: icons, and the button that marks the location. */
export function DropPinIllustration() {
  const t = useT();
  const colors = useM3Colors();
  // Each entry holds an icon, the disc color and the matching color for content on it. The icon
  // name is also the React key, so it must not occur twice; colors may, as the tertiary pair does.
  // `as const` keeps the entries as triples.
  const discs = [
    ["car", colors.primaryContainer, colors.onPrimaryContainer],
    ["tent", colors.tertiaryContainer, colors.onTertiaryContainer],
    ["map-pin", colors.surfaceContainerHighest, colors.onSurface],
    ["umbrella-beach", colors.secondaryContainer, colors.onSecondaryContainer],
    ["signs-post", colors.tertiaryContainer, colors.onTertiaryContainer],
  ] as const;
  // The button is a plain view without a press handler, so it only looks like one.
  return (
    <View style={styles.column}>
      <View style={styles.discs}>
        {discs.map(([name, backgroundColor, color]) => (
          <View key={name} style={[styles.disc, { backgroundColor }]}>
            <FaIcon name={name} size={20} color={color} solid />
          </View>
        ))}
      </View>
      <View style={[styles.button, { backgroundColor: colors.primary }]}>
        <FaIcon name="location-dot" size={18} color={colors.onPrimary} solid />
        <Text style={[styles.buttonText, { color: colors.onPrimary }]}>
          {t("onboarding.mockMarkMyLocation")}
        </Text>
      </View>
    </View>
  );
}

/**
 * Five discs of 48 and four gaps of 12 make the row 288 wide. The radii are half the heights,
 * which gives circles and a pill.
 */
const styles = StyleSheet.create({
  column: { alignItems: "center", gap: 24 },
  discs: { flexDirection: "row", gap: 12 },
  disc: { width: 48, height: 48, borderRadius: 24, alignItems: "center", justifyContent: "center" },
  button: {
    height: 56,
    borderRadius: 28,
    paddingHorizontal: 28,
    flexDirection: "row",
    alignItems: "center",
    gap: 10,
  },
  buttonText: { fontFamily: Fonts.semiBold, fontSize: 16 },
});
