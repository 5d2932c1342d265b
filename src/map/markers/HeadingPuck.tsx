import { useId } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import Svg, { Defs, Path, RadialGradient, Stop } from "react-native-svg";
import { RAD_PER_DEG } from "@/geo/geodesy";
import { useM3Colors } from "@/theme/ThemeContext";
import { useBackdropColor } from "./useBackdropColor";

const HEADING_PUCK_SIZE = 96;
export const HEADING_PUCK_DOT_SIZE = 16;
/** Half of it lies around the dot. */
const OUTLINE = 2;

const CENTER = HEADING_PUCK_SIZE / 2;
const REACH = 42;
const HALF_ANGLE = 33 * RAD_PER_DEG;
const RIM_X = REACH * Math.sin(HALF_ANGLE);
const RIM_Y = CENTER - REACH * Math.cos(HALF_ANGLE);
const CONE = `M ${CENTER} ${CENTER} L ${CENTER - RIM_X} ${RIM_Y} A ${REACH} ${REACH} 0 0 1 ${CENTER + RIM_X} ${RIM_Y} Z`;

interface Props {
  /** Clockwise from the top of the map; NaN while nobody knows it. */
  heading: SharedValue<number>;
  /** Of the cone. */
  color: string;
}

/** The user, with a cone towards where they look as soon as the device can tell. */
export function HeadingPuck({ heading, color }: Props) {
  const { primary } = useM3Colors();
  const backdrop = useBackdropColor();
  // Browsers look for a gradient by its name in the whole page.
  const gradient = `cone-${useId()}`;
  const turn = useAnimatedStyle(() => {
    const headingDeg = heading.get();
    const isKnown = !Number.isNaN(headingDeg);
    return { opacity: Number(isKnown), transform: [{ rotate: `${isKnown ? headingDeg : 0}deg` }] };
  });
  return (
    <View aria-hidden style={styles.puck}>
      <Animated.View style={[StyleSheet.absoluteFill, turn]}>
        <Svg width={HEADING_PUCK_SIZE} height={HEADING_PUCK_SIZE}>
          <Defs>
            <RadialGradient
              id={gradient}
              gradientUnits="userSpaceOnUse"
              cx={CENTER}
              cy={CENTER}
              r={REACH}
            >
              <Stop offset="0" stopColor={color} stopOpacity={0.95} />
              <Stop offset="0.6" stopColor={color} stopOpacity={0.55} />
              <Stop offset="1" stopColor={color} stopOpacity={0.05} />
            </RadialGradient>
          </Defs>
          <Path d={CONE} fill={`url(#${gradient})`} />
        </Svg>
      </Animated.View>
      <View style={[styles.dot, { backgroundColor: primary, borderColor: backdrop }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  puck: {
    width: HEADING_PUCK_SIZE,
    height: HEADING_PUCK_SIZE,
    alignItems: "center",
    justifyContent: "center",
    pointerEvents: "none",
  },
  dot: {
    width: HEADING_PUCK_DOT_SIZE + OUTLINE,
    height: HEADING_PUCK_DOT_SIZE + OUTLINE,
    borderRadius: HEADING_PUCK_DOT_SIZE,
    borderWidth: OUTLINE,
  },
});
