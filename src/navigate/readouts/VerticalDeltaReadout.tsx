import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { useVerticalDelta } from "./useVerticalDelta";

export function VerticalDeltaReadout({ target }: { target: NavigationTarget }) {
  const t = useT();
  const { onSurfaceVariant: color } = useM3Colors();
  const units = useUnits();
  const delta = useVerticalDelta(target);
  if (!delta) return null;
  const isUp = delta.magnitudeMeters > 0;
  const value =
    delta.kind === "levels"
      ? t("navigate.levels", { count: Math.abs(delta.levels) })
      : units.elevation(Math.abs(delta.magnitudeMeters));
  return (
    <View
      accessible
      role="img"
      aria-label={t(isUp ? "a11y.navigate.verticalUp" : "a11y.navigate.verticalDown", { value })}
      style={styles.row}
    >
      <FaIcon name={isUp ? "caret-up" : "caret-down"} size={14} color={color} solid />
      <Text aria-hidden style={[styles.text, { color }]}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", gap: 6, marginTop: 4, pointerEvents: "none" },
  text: { fontFamily: Fonts.medium, fontSize: 16 },
});
