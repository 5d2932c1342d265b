/*
 * Shows how a list of guesses is spread over the accuracy buckets, and their mean score below. The
 * counts per bucket are worked out once and feed both the donut and the legend. Both follow
 * BUCKET_ORDER and take their colours from bucketFill, so that a line can be matched to its
 * sector. The legend has a line for each bucket, even without guesses, while the ring leaves empty
 * ones out.
 */
import { StyleSheet, View } from "react-native";
import {
  bucketFill,
  BUCKET_LABEL_KEY,
  BUCKET_ORDER,
  BUCKET_OUTLINE_OPACITY,
} from "@/game/buckets/buckets";
import { useT } from "@/i18n";
import { labelled } from "@/i18n/listed";
import { scoreColor } from "@/marks/scoreColor";
import type { AccuracyBucket } from "@/rules/guessScoring";
import { bucketCounts, getOverallStats, type ScoredGuess } from "@/rules/guessStats";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { ZoneDonut } from "./ZoneDonut";

/** Accuracy of guesses: ring, counts and mean. */
export function ZoneBreakdown({ guesses }: { guesses: readonly ScoredGuess[] }) {
  const t = useT();
  const colors = useM3Colors();
  const counts = bucketCounts(guesses);
  // Rounded before use, so that the text and its colour rest on the same number: a mean of 79.6 is
  // shown and coloured as 80.
  const accuracy = Math.round(getOverallStats(guesses).averageScore);
  return (
    <View>
      <View style={styles.row}>
        <ZoneDonut counts={counts} total={guesses.length} />
        <View style={styles.legend}>
          {BUCKET_ORDER.map((bucket) => (
            <LegendLine key={bucket} bucket={bucket} count={counts[bucket]} />
          ))}
        </View>
      </View>
      <View accessible style={[styles.footer, { borderTopColor: colors.outlineVariant }]}>
        <Text style={[styles.caption, { color: colors.onSurfaceVariant }]}>
          {t("guess.statAccuracy")}
        </Text>
        <Text style={[styles.accuracy, { color: scoreColor(accuracy, colors) }]}>
          {t("gameMode.scoreLine", { score: accuracy })}
        </Text>
      </View>
    </View>
  );
}

function LegendLine({ bucket, count }: { bucket: AccuracyBucket; count: number }) {
  const t = useT();
  const colors = useM3Colors();
  // An outlined bucket gets an empty circle with a fixed opacity, a filled one a disc with the
  // opacity from bucketFill; the donut makes the same distinction.
  const { color, opacity, outlined } = bucketFill(bucket, colors);
  const name = t(BUCKET_LABEL_KEY[bucket]);
  // The line is one element to screen readers, and its label ties name and count together, so
  // nothing depends on seeing the swatch.
  return (
    <View accessible role="img" aria-label={labelled(name, count)} style={styles.line}>
      <View
        style={[
          styles.swatch,
          outlined
            ? { borderWidth: 1, borderColor: color, opacity: BUCKET_OUTLINE_OPACITY }
            : { backgroundColor: color, opacity },
        ]}
      />
      <Text numberOfLines={1} style={[styles.name, { color: colors.onSurfaceVariant }]}>
        {name}
      </Text>
      <Text style={[styles.count, { color: colors.onSurface }]}>{count}</Text>
    </View>
  );
}

/**
 * Digits of equal width and a name that takes the free space keep the counts in a straight column.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", gap: 18 },
  legend: { flex: 1, gap: 4 },
  line: { flexDirection: "row", alignItems: "center", gap: 8 },
  swatch: { width: 10, height: 10, borderRadius: 5 },
  name: { flex: 1, fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  count: {
    fontFamily: Fonts.semiBold,
    fontSize: 14,
    lineHeight: 18,
    fontVariant: ["tabular-nums"],
  },
  footer: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    marginTop: 14,
    paddingTop: 10,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  caption: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  accuracy: { fontFamily: Fonts.bold, fontSize: 18, lineHeight: 24 },
});
