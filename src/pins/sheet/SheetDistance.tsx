/*
 * Draws a distance as a number and its unit, side by side on one baseline, with the unit in a
 * quieter colour. The caller passes the distance already converted and split into parts.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import type { DistanceParts } from "@/geo/format";
import { Fonts } from "@/theme/fonts";
import { Text } from "@/ui/text/Text";
import { useM3Colors } from "@/theme/ThemeContext";

interface Props {
  distance: DistanceParts;
  /**
   * Applied after the row's own style, so it can override it.
   */
  style?: StyleProp<ViewStyle>;
}

/** How far away the subject of a sheet or a list row is. */
export function SheetDistance({ distance, style }: Props) {
  const colors = useM3Colors();
  return (
    <View style={[styles.row, style]}>
      <Text style={[styles.text, styles.value, { color: colors.onSurface }]}>{distance.value}</Text>
      <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>{distance.unit}</Text>
    </View>
  );
}

/**
 * Tabular figures are equally wide, so the number doesn't jitter while the distance changes.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "baseline", gap: 4 },
  text: { fontFamily: Fonts.medium, fontSize: 16, lineHeight: 24 },
  value: { fontVariant: ["tabular-nums"] },
});
