/*
 * Lays out a label and its value at the two ends of a line, in the theme's colours; an emphasised
 * value is larger, bolder and in the primary colour.
 */
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

interface Props {
  label: string;
  value: string;
  emphasis?: boolean;
}

/** A labelled value, read as one by screen readers. */
export function ReadoutRow({ label, value, emphasis = false }: Props) {
  const colors = useM3Colors();
  return (
    <View accessible style={styles.row}>
      <Text style={[styles.label, { color: colors.onSurfaceVariant }]}>{label}</Text>
      <Text
        style={[
          styles.value,
          emphasis ? styles.strong : styles.plain,
          { color: emphasis ? colors.primary : colors.onSurface },
        ]}
      >
        {value}
      </Text>
    </View>
  );
}

/**
 * Baseline alignment keeps the label of size 13 level with a strong value of size 15. Both texts
 * may shrink, so that long ones wrap within the row instead of running out of it.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: "row",
    alignItems: "baseline",
    justifyContent: "space-between",
    gap: 12,
  },
  label: { flexShrink: 1, fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  value: { flexShrink: 1, textAlign: "end" },
  plain: { fontFamily: Fonts.semiBold, fontSize: 13, lineHeight: 18 },
  strong: { fontFamily: Fonts.bold, fontSize: 15, lineHeight: 20 },
});
