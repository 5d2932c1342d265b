/*
 * Draws a fixed sample of the navigate screen, with colors from the theme and labels from the
 * translations.
 */
import { StyleSheet, View } from "react-native";
import { formatOneDecimal } from "@/geo/format";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/** Miniature of the navigate screen: an arrow and a distance. */
export function ArrowNavIllustration() {
  const t = useT();
  const colors = useM3Colors();
  // The distance is a constant 0.3 with the unit for miles; it doesn't depend on a position or on
  // the units that are set.
  return (
    <View style={styles.column}>
      <FaIcon name="arrow-up-long" size={120} color={colors.primary} solid />
      <View style={styles.distance}>
        <Text style={[styles.value, { color: colors.onSurface }]}>{formatOneDecimal(0.3)}</Text>
        <Text style={[styles.unit, { color: colors.onSurfaceVariant }]}>{t("units.mi")}</Text>
      </View>
      <Text style={[styles.ahead, { color: colors.onSurfaceVariant }]}>
        {t("onboarding.mockAhead")}
      </Text>
    </View>
  );
}

/**
 * Baseline alignment puts the unit, at size 20, on the same line as the digits, at size 44.
 */
const styles = StyleSheet.create({
  column: { alignItems: "center" },
  distance: { flexDirection: "row", alignItems: "baseline", gap: 6, marginTop: 16 },
  value: { fontFamily: Fonts.bold, fontSize: 44, lineHeight: 52 },
  unit: { fontFamily: Fonts.medium, fontSize: 20 },
  ahead: { fontFamily: Fonts.medium, fontSize: 18, lineHeight: 26 },
});
