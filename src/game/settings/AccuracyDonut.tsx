/*
 * Draws a ring that fills clockwise from the top in proportion to a percentage, with the number in
 * the middle. Both are hidden from screen readers, which get the caller's label for the whole
 * element.
 */
import { StyleSheet, View } from "react-native";
import Svg, { Circle, G } from "react-native-svg";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

const SIZE = 84;
/**
 * Shared by both circles and by the rotation that moves the start of the arc from three o'clock to
 * the top.
 */
const CENTER = SIZE / 2;
const STROKE = 8;
/**
 * A stroke is centred on its circle, so half of it lies outside the radius: 38 + 4 = 42 just fits
 * the box.
 */
const RADIUS = (SIZE - STROKE) / 2;
/**
 * Circumference, about 238.8. The dash is this long, and shifting it by the unfilled share hides
 * the rest: at 75 percent the offset is about 59.7.
 */
const LENGTH = 2 * Math.PI * RADIUS;

interface Props {
  /** Absent without guesses. */
  percent?: number;
  accessibilityLabel: string;
}

export function AccuracyDonut({ percent, accessibilityLabel }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // The clamp affects only the arc; the text prints the percentage as given.
  const share = Math.min(100, Math.max(0, percent ?? 0)) / 100;
  const ring = {
    cx: CENTER,
    cy: CENTER,
    r: RADIUS,
    fill: "none",
    strokeWidth: STROKE,
  };
  return (
    <View accessible role="img" aria-label={accessibilityLabel} style={styles.donut}>
      <Svg width={SIZE} height={SIZE} aria-hidden>
        <Circle {...ring} stroke={colors.surfaceContainerHighest} />
        {percent !== undefined && (
          <G transform={`rotate(-90 ${CENTER} ${CENTER})`}>
            <Circle
              {...ring}
              stroke={colors.primary}
              strokeLinecap="round"
              strokeDasharray={[LENGTH, LENGTH]}
              strokeDashoffset={LENGTH * (1 - share)}
            />
          </G>
        )}
      </Svg>
      <View aria-hidden style={styles.middle}>
        <Text
          style={[
            styles.value,
            { color: percent === undefined ? colors.onSurfaceVariant : colors.primary },
          ]}
        >
          {percent === undefined ? "—" : t("gameMode.scoreLine", { score: percent })}
        </Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  donut: { width: SIZE, height: SIZE },
  middle: {
    ...StyleSheet.absoluteFill,
    pointerEvents: "none",
    alignItems: "center",
    justifyContent: "center",
  },
  value: { fontFamily: Fonts.bold, fontSize: 20, lineHeight: 26 },
});
