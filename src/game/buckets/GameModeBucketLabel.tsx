/*
 * Shows the name of a guess's bucket as a heading, with an optional line below. The tone of the
 * bucket decides the size of the letters here and their colour in `bucketColor`, so a change of a
 * bucket's tone affects both.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { getBucketTone, type AccuracyBucket } from "@/rules/guessScoring";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { bucketColor, BUCKET_LABEL_KEY } from "./buckets";

interface Props {
  bucket: AccuracyBucket;
  /**
   * An empty string leaves out the whole line, so no gap remains below the heading.
   */
  subline: string;
  /**
   * The line falls back to `onSurface` without it; the heading's colour can't be overridden.
   */
  sublineColor?: string;
}

/** The bucket of a guess in large letters. */
export function GameModeBucketLabel({ bucket, subline, sublineColor }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const tone = getBucketTone(bucket);
  // These two tones get letters of 44 points, the other tones 36.
  const isGood = tone === "success" || tone === "accent";
  return (
    <View style={styles.column}>
      <Text
        role="heading"
        style={[
          styles.heading,
          isGood ? styles.good : styles.other,
          { color: bucketColor(bucket, colors) },
        ]}
      >
        {t(BUCKET_LABEL_KEY[bucket])}
        {bucket === "hit" && "!"}
      </Text>
      {subline !== "" && (
        <Text style={[styles.subline, { color: sublineColor ?? colors.onSurface }]}>{subline}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: "center", gap: 8 },
  heading: { fontFamily: Fonts.bold, textAlign: "center" },
  good: { fontSize: 44, lineHeight: 52 },
  other: { fontSize: 36, lineHeight: 44 },
  subline: { fontFamily: Fonts.semiBold, fontSize: 18, lineHeight: 24 },
});
