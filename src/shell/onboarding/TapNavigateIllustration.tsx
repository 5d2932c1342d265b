/*
 * Draws a static before-and-after picture: a list row, a hand with an arrow down, and the card
 * that the tap leads to. Both miniatures use the same distance element, so they show the same
 * value.
 */
import { StyleSheet, View } from "react-native";
import { formatOneDecimal } from "@/geo/format";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/** Placeholder for the direction. The translated sentence is split there, which keeps its word order. */
const SEPARATOR = "\u0000";

/** Miniatures of the pin list and of the navigate screen that a tap opens. */
export function TapNavigateIllustration() {
  const t = useT();
  const colors = useM3Colors();
  // "To the {direction} side" would give "To the " and " side", with the highlighted word rendered
  // between them. If a translation starts with the direction, `before` is empty. If it lacks the
  // placeholder, `after` is undefined and renders nothing, and the word follows the whole
  // sentence.
  const [before, after] = t("onboarding.mockToTheRight", { direction: SEPARATOR }).split(SEPARATOR);
  return (
    <View style={styles.column}>
      <View style={[styles.row, { borderColor: colors.primary, backgroundColor: colors.surface }]}>
        <View style={[styles.tile, { backgroundColor: colors.primaryContainer }]}>
          <FaIcon name="car" size={18} color={colors.onPrimaryContainer} solid />
        </View>
        <View style={styles.texts}>
          <Text style={[styles.name, { color: colors.onSurface }]}>
            {t("onboarding.mockMyCar")}
          </Text>
          <Text style={[styles.small, { color: colors.onSurfaceVariant }]}>
            {t("onboarding.mockToday")}
          </Text>
        </View>
        <Distance />
      </View>
      <FaIcon name="hand-pointer" size={22} color={colors.onSurfaceVariant} solid />
      <FaIcon name="arrow-down-long" size={22} color={colors.outline} solid />
      <View style={[styles.card, { backgroundColor: colors.surfaceContainerHighest }]}>
        <View style={styles.turned}>
          <FaIcon name="arrow-up-long" size={60} color={colors.primary} solid />
        </View>
        <Distance />
        <Text style={[styles.small, { color: colors.onSurfaceVariant }]}>
          {before}
          <Text style={{ color: colors.onSurface }}>{t("onboarding.mockDirectionRight")}</Text>
          {after}
        </Text>
      </View>
    </View>
  );
}

/**
 * The unit is nested in the outer text, so both stay on one line of text. The explicit space is
 * needed because JSX drops the line break after the number.
 */
function Distance() {
  const t = useT();
  const colors = useM3Colors();
  return (
    <Text style={[styles.name, { color: colors.onSurface }]}>
      {formatOneDecimal(0.3)}{" "}
      <Text style={[styles.small, { color: colors.onSurfaceVariant }]}>{t("units.mi")}</Text>
    </Text>
  );
}

/**
 * Of the row's 280, borders, padding, tile and two gaps take 96, which leaves 184 for the texts
 * and the distance. The texts have flex 1 and push the distance to the end. The turn of 45 degrees
 * makes the upward arrow point up and to the right, in line with the sentence below it.
 */
const styles = StyleSheet.create({
  column: { alignItems: "center", gap: 10 },
  row: {
    width: 280,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    padding: 12,
    borderWidth: 2,
    borderRadius: 20,
  },
  tile: { width: 44, height: 44, borderRadius: 14, alignItems: "center", justifyContent: "center" },
  texts: { flex: 1 },
  name: { fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 22 },
  small: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  card: {
    width: 160,
    height: 170,
    borderRadius: 24,
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
  },
  turned: { transform: [{ rotate: "45deg" }] },
});
