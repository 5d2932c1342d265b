import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import type { DistanceParts } from "@/geo/format";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "./Text";

interface Props {
  distance: DistanceParts;
  style?: StyleProp<ViewStyle>;
}

export function DistanceReadout({ distance, style }: Props) {
  const colors = useM3Colors();
  return (
    <View style={[styles.row, style]}>
      <Text style={[styles.value, { color: colors.onSurface }]}>{distance.value}</Text>
      <Text style={[styles.unit, { color: colors.onSurfaceVariant }]}>{distance.unit}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "baseline", gap: 4 },
  value: { fontFamily: Fonts.medium, fontSize: 16 },
  unit: { fontFamily: Fonts.medium, fontSize: 13 },
});
