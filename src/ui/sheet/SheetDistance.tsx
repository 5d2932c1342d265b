/*
 * Sets a number and its unit side by side on one baseline, the unit in the quieter colour. Both
 * strings arrive ready in `DistanceParts`, so nothing is rounded or converted here.
 */
import { StyleSheet } from "react-native";
import type { DistanceParts } from "@/geo/format";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { UnitRow } from "@/ui/text/UnitRow";

/** How far away the subject of a sheet or a list row is. */
export function SheetDistance({ distance }: { distance: DistanceParts }) {
  const colors = useM3Colors();
  return (
    <UnitRow unit={distance.unit} style={styles.row}>
      <Text style={[styles.text, styles.value, { color: colors.onSurface }]}>{distance.value}</Text>
      <Text style={[styles.text, { color: colors.onSurfaceVariant }]}>{distance.unit}</Text>
    </UnitRow>
  );
}

/**
 * Tabular digits are equally wide: going from 118 to 120 doesn't shift the unit.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "baseline", gap: 4 },
  text: { fontFamily: Fonts.medium, fontSize: 16, lineHeight: 24 },
  value: { fontVariant: ["tabular-nums"] },
});
