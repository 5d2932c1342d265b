/*
 * Shows a place's name, its average accuracy with an arrow for the recent trend, and its usual
 * error in degrees. The figures arrive already averaged and are only rounded here. Screen readers
 * get one sentence for the whole row.
 */
import { StyleSheet, View } from "react-native";
import type { TargetStats } from "@/game/stats/playerRecord";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { scoreColor } from "@/marks/scoreColor";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/** Accuracy and trend for one place. */
export function PinStatsRow({ stats }: { stats: TargetStats }) {
  const t = useT();
  const colors = useM3Colors();
  const { name, guessCount: count, recentTrend } = stats;
  // Rounded before the colour is chosen, so the colour matches the number shown: 79.6 is printed
  // and coloured as 80.
  const percent = Math.round(stats.averageScore);
  const deg = Math.round(stats.averageError);
  // Shared by the visible line and the spoken label, so both give the same figure.
  const accurate = t("gameMode.percentAccurate", { pct: percent });
  // A flat trend draws no arrow. Of the others, up gets the primary colour, and anything else is
  // drawn as a fall in the error colour. The number of guesses is passed only to the visible text.
  return (
    <View
      accessible
      role="img"
      aria-label={listed([name, accurate, t("gameMode.usuallyWithinA11y", { deg })])}
      style={styles.row}
    >
      <Text numberOfLines={1} style={[styles.name, { color: colors.onSurfaceVariant }]}>
        {name}
      </Text>
      <View style={styles.line}>
        <Text style={[styles.accuracy, { color: scoreColor(percent, colors) }]}>{accurate}</Text>
        {recentTrend !== "flat" && (
          <FaIcon
            name={recentTrend === "up" ? "arrow-up" : "arrow-down"}
            size={14}
            color={recentTrend === "up" ? colors.primary : colors.error}
            solid
          />
        )}
      </View>
      <Text style={[styles.usually, { color: colors.onSurfaceVariant }]}>
        {t("gameMode.usuallyWithin", { deg, count })}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { paddingVertical: 12, gap: 2 },
  name: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 20 },
  line: { flexDirection: "row", alignItems: "center", gap: 8 },
  accuracy: { fontFamily: Fonts.bold, fontSize: 18, lineHeight: 24 },
  usually: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
});
