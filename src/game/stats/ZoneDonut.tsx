/*
 * Draws the ring as SVG and lays the number of guesses over its hole. A full track comes first and
 * shows through the gaps, or alone when no bucket has guesses. The sectors come from
 * bucketSectors, their paths from roundedSectorPath and their colours from bucketFill. The drawing
 * is hidden from screen readers, which get the number in the middle.
 */
import { StyleSheet, View } from "react-native";
import Svg, { Circle, G, Path } from "react-native-svg";
import { bucketFill, BUCKET_OUTLINE_OPACITY, BUCKET_OUTLINE_WIDTH } from "@/game/buckets/buckets";
import { useT } from "@/i18n";
import type { AccuracyBucket } from "@/rules/guessScoring";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { bucketSectors, DONUT_CENTER, DONUT_SIZE, RING_WIDTH, roundedSectorPath } from "./sectors";

interface Props {
  counts: Readonly<Record<AccuracyBucket, number>>;
  /**
   * Only shown as text; the shares are computed from counts, so the two must come from the same
   * guesses.
   */
  total: number;
}

/** Ring of the buckets around the number of guesses. */
export function ZoneDonut({ counts, total }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // The track's stroke is centred on its radius: 54 − 5 = 49 with a width of 10 covers 44 to 54,
  // the same band as the sectors.
  return (
    <View style={styles.donut}>
      <Svg width={DONUT_SIZE} height={DONUT_SIZE} aria-hidden>
        <Circle
          cx={DONUT_CENTER}
          cy={DONUT_CENTER}
          r={DONUT_CENTER - RING_WIDTH / 2}
          fill="none"
          stroke={colors.surfaceContainerHigh}
          strokeWidth={RING_WIDTH}
        />
        {/* Starts at twelve o'clock. */}
        <G transform={`rotate(-90 ${DONUT_CENTER} ${DONUT_CENTER})`}>
          {bucketSectors(counts).map(({ bucket, ...sector }) => {
            // An outlined bucket has a stroke and no fill; the inset that bucketSectors gives
            // wayOff makes room for this stroke.
            const { color, opacity, outlined } = bucketFill(bucket, colors);
            return (
              <Path
                key={bucket}
                d={roundedSectorPath(sector)}
                {...(outlined
                  ? {
                      fill: "none",
                      stroke: color,
                      strokeOpacity: BUCKET_OUTLINE_OPACITY,
                      strokeWidth: BUCKET_OUTLINE_WIDTH,
                    }
                  : { fill: color, fillOpacity: opacity })}
              />
            );
          })}
        </G>
      </Svg>
      <View accessible style={styles.middle}>
        <Text style={[styles.total, { color: colors.onSurface }]}>{total}</Text>
        <Text style={[styles.unit, { color: colors.onSurfaceVariant }]}>
          {t("guess.statGuesses", { count: total })}
        </Text>
      </View>
    </View>
  );
}

/**
 * The overlay spans the whole donut to centre the text, and lets touches through.
 */
const styles = StyleSheet.create({
  donut: { width: DONUT_SIZE, height: DONUT_SIZE },
  middle: {
    ...StyleSheet.absoluteFill,
    pointerEvents: "none",
    alignItems: "center",
    justifyContent: "center",
  },
  total: { fontFamily: Fonts.bold, fontSize: 22, lineHeight: 26 },
  unit: { fontFamily: Fonts.regular, fontSize: 10, lineHeight: 14 },
});
