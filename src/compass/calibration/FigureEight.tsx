/*
 * Moves a phone badge along a dashed figure eight, one round every four seconds. A single shared
 * value runs from 0 to 1, and the animated style turns it into a position with the function that
 * the drawn path was sampled from, so the badge stays on the line.
 */
import { useEffect } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { FIGURE8_HEIGHT, FIGURE8_PATH, FIGURE8_WIDTH, figureEightPoint } from "./figureEightPath";
import { useInk } from "./useInk";

const PHONE_SIZE = 36;
const LOOP_MS = 4000;

/** An animated phone on a figure eight, for devices without a rotation sensor. */
export function FigureEight() {
  const colors = useM3Colors();
  const { text } = useInk();
  const progress = useSharedValue(0);
  useEffect(() => {
    // -1 repeats without end, and each round starts again at 0. The jump from 1 to 0 can't be
    // seen, as both give the same point, (110, 55).
    progress.set(withRepeat(withTiming(1, { duration: LOOP_MS, easing: Easing.linear }), -1));
    return () => cancelAnimation(progress);
  }, [progress]);
  const move = useAnimatedStyle(() => {
    const { x, y } = figureEightPoint(progress.get());
    // The point is the badge's centre, but the translation places its top left corner: at an
    // eighth of a round, (187.8, 110) becomes (169.8, 92).
    return { transform: [{ translateX: x - PHONE_SIZE / 2 }, { translateY: y - PHONE_SIZE / 2 }] };
  });
  return (
    <LeftToRight aria-hidden style={styles.figure}>
      <Svg width={FIGURE8_WIDTH} height={FIGURE8_HEIGHT}>
        <Path
          d={FIGURE8_PATH}
          fill="none"
          stroke={text}
          strokeOpacity={0.45}
          strokeWidth={2}
          strokeDasharray="5 5"
        />
      </Svg>
      <Animated.View style={[styles.phone, { backgroundColor: colors.primary }, move]}>
        <FaIcon name="mobile-screen" size={18} color={colors.onPrimary} solid />
      </Animated.View>
    </LeftToRight>
  );
}

const styles = StyleSheet.create({
  figure: {
    width: FIGURE8_WIDTH,
    height: FIGURE8_HEIGHT,
    marginVertical: PHONE_SIZE,
    alignSelf: "center",
  },
  phone: {
    position: "absolute",
    left: 0,
    top: 0,
    width: PHONE_SIZE,
    height: PHONE_SIZE,
    borderRadius: PHONE_SIZE / 2,
    alignItems: "center",
    justifyContent: "center",
  },
});
