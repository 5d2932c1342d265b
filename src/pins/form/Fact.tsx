/*
 * Draws a short text with an optional icon in front of it. The quiet variant changes colour, font
 * weight and icon style together, so that icon and text keep the same emphasis.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

interface Props {
  icon?: GlyphName;
  text: string;
  /** Accessibility label. */
  spoken?: string;
  /** Drawn in a quieter colour. */
  quiet?: boolean;
}

/** An icon with a text. */
export function Fact({ icon, text, spoken, quiet = false }: Props) {
  const colors = useM3Colors();
  return (
    <View style={styles.fact}>
      {icon && (
        <FaIcon
          name={icon}
          size={12}
          color={quiet ? colors.onSurfaceVariant : colors.primary}
          solid={!quiet}
        />
      )}
      <Text
        aria-label={spoken}
        style={[
          styles.text,
          quiet
            ? { color: colors.onSurfaceVariant }
            : { fontFamily: Fonts.medium, color: colors.onSurface },
        ]}
      >
        {text}
      </Text>
    </View>
  );
}

/**
 * Row and text may both shrink, so a long text wraps within its parent. The regular font here
 * applies to quiet texts; otherwise the medium font set in the component overrides it.
 */
const styles = StyleSheet.create({
  fact: { flexShrink: 1, flexDirection: "row", alignItems: "center", gap: 5 },
  text: { flexShrink: 1, fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
});
