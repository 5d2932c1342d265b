/*
 * Shows a distance that is already split into value and unit as two texts on one baseline, the
 * value larger. `UnitRow` receives the unit as well, since in right-to-left layouts its script
 * decides which of the two comes first. The caller's style can override the row's own.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from "react-native";
import type { DistanceParts } from "@/geo/format";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "./Text";
import { UnitRow } from "./UnitRow";

interface Props {
  distance: DistanceParts;
  style?: StyleProp<ViewStyle>;
}

export function DistanceReadout({ distance, style }: Props) {
  const colors = useM3Colors();
  return (
    <UnitRow unit={distance.unit} style={[styles.row, style]}>
      <Text style={[styles.value, { color: colors.onSurface }]}>{distance.value}</Text>
      <Text style={[styles.unit, { color: colors.onSurfaceVariant }]}>{distance.unit}</Text>
    </UnitRow>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "baseline", gap: 4 },
  value: { fontFamily: Fonts.medium, fontSize: 16 },
  unit: { fontFamily: Fonts.medium, fontSize: 13 },
});
