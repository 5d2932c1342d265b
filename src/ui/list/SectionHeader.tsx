/*
 * Renders a section's heading, whose text size, line height and top margin shrink together on low
 * windows. The colors come from the caller, not from the theme hook.
 */
import { type StyleProp, StyleSheet, type TextStyle } from "react-native";
import { Fonts } from "@/theme/fonts";
import type { M3Colors } from "@/theme/types";
import { useCompactScale } from "@/ui/layout/useCompactScale";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Text } from "@/ui/text/Text";

interface Props {
  label: string;
  colors: M3Colors;
  style?: StyleProp<TextStyle>;
}

export function SectionHeader({ label, colors, style }: Props) {
  // Shrinks below 800 px, but not under 0.9: a height of 760 gives 0.95 and so a font size of
  // 13.3.
  const scale = useCompactScale(800, 0.9);
  // `style` comes last, so it can replace the scaled sizes.
  return (
    <Text
      role="heading"
      style={[
        styles.header,
        {
          color: colors.primary,
          fontSize: 14 * scale,
          lineHeight: 20 * scale,
          marginTop: 24 * scale,
        },
        style,
      ]}
    >
      {label}
    </Text>
  );
}

const styles = StyleSheet.create({
  header: { fontFamily: Fonts.semiBold, paddingHorizontal: SETTINGS_GUTTER, marginBottom: 8 },
});
