/*
 * Renders the line of totals that `listItems` puts before the pins of a section with two or more
 * trails. Distance and duration are formatted once and used twice, for the visible figures and for
 * the spoken label. The row is a single accessibility element, so a screen reader reads that label
 * instead of the separate figures.
 */
import { StyleSheet, View } from "react-native";
import { formatDistanceParts, formatDurationSeconds, formatWhole } from "@/geo/format";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { spokenStat } from "./distances";
import { useList } from "./ListContext";
import type { TrailTotalsItem } from "./listItems";
import { ROW_INSET, scaledText, SMALL_TEXT } from "./metrics";
import { TrailStat } from "./TrailStat";
import { WalkStat } from "./WalkStat";

/** Totals of a section's trails. */
export function TrailTotalsRow({ totals }: { totals: TrailTotalsItem }) {
  const t = useT();
  const colors = useM3Colors();
  // Row and figures take their heights from `tall` rather than from their content, as the list
  // needs heights before layout.
  const { metrics, tall, units } = useList();
  const { textScale } = metrics;
  // The distance is always a number, but duration and steps are null if none of the trails has
  // one.
  const { distanceM, durationMs, steps } = totals;
  const distance = formatDistanceParts(distanceM, units.system, units.precise, true);
  // Tested against null, so a total of 0 ms is still formatted.
  const duration = durationMs === null ? null : formatDurationSeconds(durationMs / 1000, t);
  // Missing figures are left out of the label, whereas `WalkStat` shows a dash for them. With null
  // steps only distance and duration are spoken.
  const stats = listed([
    spokenStat(distance.value, distance.unit),
    ...(duration === null ? [] : [duration]),
    ...(steps === null ? [] : [t("trail.steps.a11yCount", { count: steps })]),
  ]);
  return (
    <View
      accessible
      role="note"
      aria-label={t("trail.totals.a11y", { stats })}
      style={[styles.row, { height: tall.totalsHeight }]}
    >
      <Text
        style={[
          styles.title,
          scaledText(SMALL_TEXT, textScale),
          { color: colors.onSurfaceVariant },
        ]}
      >
        {t("trail.totals.title")}
      </Text>
      <View style={[styles.stats, { height: tall.statHeight }]}>
        <TrailStat glyph="route" color={colors.primary} {...distance} textScale={textScale} />
        <WalkStat glyph="stopwatch" value={duration} textScale={textScale} />
        <WalkStat
          glyph="shoe-prints"
          value={steps === null ? null : formatWhole(steps)}
          textScale={textScale}
        />
      </View>
    </View>
  );
}

/**
 * The padding comes to 28: the inset of the rows plus 12.
 */
const styles = StyleSheet.create({
  row: { paddingHorizontal: ROW_INSET + 12 },
  title: { fontFamily: Fonts.semiBold },
  stats: { flexDirection: "row", alignItems: "center", gap: 16 },
});
