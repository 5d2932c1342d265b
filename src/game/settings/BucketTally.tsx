/*
 * Shows one row with an icon, a count and a name for each bucket, in the shared bucket order. A
 * bucket without guesses is not skipped, so the columns stay in place when the counts change.
 */
import { StyleSheet, View } from "react-native";
import {
  BUCKET_ICON,
  BUCKET_LABEL_KEY,
  BUCKET_ORDER,
  bucketLabelColor,
} from "@/game/buckets/buckets";
import { useT } from "@/i18n";
import { labelled } from "@/i18n/listed";
import type { AccuracyBucket } from "@/rules/guessScoring";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/** Number of guesses per bucket. */
export function BucketTally({ counts }: { counts: Readonly<Record<AccuracyBucket, number>> }) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <View style={styles.row}>
      {BUCKET_ORDER.map((bucket) => {
        // Used twice: as the visible text, which may be cut off after two lines, and in full in
        // the spoken label.
        const name = t(BUCKET_LABEL_KEY[bucket]);
        // Each column is a single element for screen readers, so the name and the count are read
        // together and not as separate texts.
        return (
          <View
            key={bucket}
            accessible
            role="img"
            aria-label={labelled(name, counts[bucket])}
            style={styles.column}
          >
            <FaIcon
              name={BUCKET_ICON[bucket]}
              size={20}
              color={bucketLabelColor(bucket, colors, true).color}
              solid
            />
            <Text style={[styles.count, { color: colors.onSurface }]}>{counts[bucket]}</Text>
            <Text numberOfLines={2} style={[styles.name, { color: colors.onSurfaceVariant }]}>
              {name}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

/**
 * Equal flex keeps the columns the same width, and tabular digits stop a count from changing width
 * as its digits change.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row" },
  column: { flex: 1, alignItems: "center", gap: 2 },
  count: {
    marginTop: 4,
    fontFamily: Fonts.bold,
    fontSize: 17,
    lineHeight: 22,
    fontVariant: ["tabular-nums"],
  },
  name: { fontFamily: Fonts.regular, fontSize: 10, lineHeight: 14, textAlign: "center" },
});
