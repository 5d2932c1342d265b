/*
 * Stacks a short line over the caret and lets both take north's color near north. The line fades
 * here, while the caret works out its own progress from the same two values. Both need the same
 * heading and offset, or they would change color at different moments.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import type { M3Colors } from "@/theme/types";
import { CompassCaret } from "./CompassCaret";
import { northColor } from "./northColor";
import { useNearNorthProgress } from "./useNearNorthProgress";

const LUBBER_LINE_WIDTH = 3;
const LUBBER_LINE_LENGTH = 14;

interface Props {
  heading: SharedValue<number>;
  declinationOffset?: SharedValue<number>;
  colors: M3Colors;
  /** Between the line and the caret below it. */
  gap: number;
  style?: StyleProp<ViewStyle>;
}

/** The lubber line and the caret below it, on the dial and on the strip. */
export function HeadingMark({ heading, declinationOffset, colors, gap, style }: Props) {
  const north = useNearNorthProgress(heading, declinationOffset);
  const fade = useAnimatedStyle(() => ({ opacity: north.get() }));
  // In night mode this is the primary color, so the fade makes no visible change. The caret needs
  // it passed on, since its default is the red.
  const red = northColor(colors);
  return (
    <View aria-hidden style={[styles.mark, { gap }, style]}>
      <View style={[styles.line, { backgroundColor: colors.primary }]}>
        <Animated.View style={[styles.line, { backgroundColor: red }, fade]} />
      </View>
      <CompassCaret
        heading={heading}
        declinationOffset={declinationOffset}
        color={colors.primary}
        northColor={red}
      />
    </View>
  );
}

/**
 * The width of 16 equals the caret's default size, and `DialFace` centers the mark by half of it.
 */
const styles = StyleSheet.create({
  mark: { position: "absolute", width: 16, alignItems: "center", pointerEvents: "none" },
  line: {
    width: LUBBER_LINE_WIDTH,
    height: LUBBER_LINE_LENGTH,
    borderRadius: LUBBER_LINE_WIDTH / 2,
  },
});
