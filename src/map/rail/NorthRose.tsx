/*
 * Draws the rose from two parts that follow the same bearing in different ways. The ring of ticks
 * is rotated as a whole, while each letter is only moved along the rim and so never tilts. Both
 * read the shared value in animated styles, so turning the map needs no React render.
 */
import { StyleSheet, View } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import { PELLMORA_RED } from "@/geo/brandColors";
import { RAD_PER_DEG } from "@/geo/geodesy";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { Text } from "@/ui/text/Text";

const SIZE = 0.78 * PILL_COLLAPSED_SIZE;
const LETTER = 0.26 * SIZE;
/**
 * Puts the letter centres half a letter inside the edge: for a size of 100 the letter is 26 and
 * the radius 37, and 37 + 13 reaches the edge at 50.
 */
const RIM_RADIUS = (SIZE - LETTER) / 2;
const TICK = 0.06 * SIZE;
/**
 * Every 30°, without the four angles that the letters occupy.
 */
const TICK_ANGLES = [30, 60, 120, 150, 210, 240, 300, 330];

interface Props {
  /** Bearing of the map in degrees. */
  bearing: SharedValue<number>;
}

/** Compass rose that shows the directions of the turned map; its letters stay upright. */
export function NorthRose({ bearing }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const color = colors.onSecondaryContainer;
  // Turns against the bearing: with the map turned to 90°, the ring rotates by -90°.
  const ring = useAnimatedStyle(() => ({ transform: [{ rotate: `${-bearing.get()}deg` }] }));
  return (
    <View aria-hidden style={styles.rose}>
      <Animated.View style={[StyleSheet.absoluteFill, ring]}>
        {TICK_ANGLES.map((angle) => (
          <View key={angle} style={[styles.spoke, { transform: [{ rotate: `${angle}deg` }] }]}>
            <View style={[styles.tick, { backgroundColor: color }]} />
          </View>
        ))}
      </Animated.View>
      <RimLetter
        angle={0}
        text={t("cardinals.n")}
        color={colors.nightMode ? color : PELLMORA_RED}
        bearing={bearing}
      />
      <RimLetter angle={90} text={t("cardinalsRose.e")} color={color} bearing={bearing} />
      <RimLetter angle={180} text={t("cardinalsRose.s")} color={color} bearing={bearing} />
      <RimLetter angle={270} text={t("cardinalsRose.w")} color={color} bearing={bearing} />
    </View>
  );
}

interface LetterProps extends Props {
  angle: number;
  text: string;
  color: string;
}

function RimLetter({ angle, text, color, bearing }: LetterProps) {
  const place = useAnimatedStyle(() => {
    // Angle on the screen, clockwise from the top. With a bearing of 90°, the letter at 90° gets 0
    // and moves straight up by the radius; the letter at 0° gets -90° and moves to the left.
    const theta = (angle - bearing.get()) * RAD_PER_DEG;
    return {
      transform: [
        { translateX: RIM_RADIUS * Math.sin(theta) },
        { translateY: -RIM_RADIUS * Math.cos(theta) },
      ],
    };
  });
  return (
    <Animated.View style={[styles.letterBox, place]}>
      <Text allowFontScaling={false} numberOfLines={1} style={[styles.letter, { color }]}>
        {text}
      </Text>
    </Animated.View>
  );
}

/**
 * A spoke fills the rose and holds its tick at the top, so rotating the spoke about its centre
 * carries the tick around the rim. Letter boxes have no offsets of their own: the rose centres
 * them, and the translation starts from there.
 */
const styles = StyleSheet.create({
  rose: { width: SIZE, height: SIZE, alignItems: "center", justifyContent: "center" },
  spoke: { ...StyleSheet.absoluteFill, alignItems: "center" },
  tick: { width: TICK, height: TICK, borderRadius: TICK / 2, opacity: 0.55 },
  letterBox: {
    position: "absolute",
    width: 2 * LETTER,
    height: 2 * LETTER,
    alignItems: "center",
    justifyContent: "center",
  },
  letter: {
    fontFamily: Fonts.semiBold,
    fontSize: LETTER,
    lineHeight: 2 * LETTER,
    includeFontPadding: false,
  },
});
