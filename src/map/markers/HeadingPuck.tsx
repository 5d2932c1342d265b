/*
 * Draws a fixed dot and, behind it, a cone that is built once as an upright path and then only
 * rotated. The heading is read inside an animated style, so that the cone turns without rendering
 * the component again.
 */
import { useId } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import Svg, { Defs, Path, RadialGradient, Stop } from "react-native-svg";
import { RAD_PER_DEG } from "@/geo/geodesy";
import { useUserRingColor } from "@/map/style/mapStyle";
import { useM3Colors } from "@/theme/ThemeContext";
import { useBackdropColor } from "./useBackdropColor";

export const HEADING_PUCK_SIZE = 96;
export const HEADING_PUCK_DOT_SIZE = 16;
const DOT_BORDER = 2;

const CENTER = HEADING_PUCK_SIZE / 2;
const CONE_RADIUS = 42;
const CONE_HALF_ANGLE = 33 * RAD_PER_DEG;
/**
 * With a radius of 42 and a half angle of 33 degrees this is about 22.9, and `RIM_Y` is about
 * 12.8: the rim runs from (25.1, 12.8) to (70.9, 12.8) around the centre at 48.
 */
const RIM_X = CONE_RADIUS * Math.sin(CONE_HALF_ANGLE);
const RIM_Y = CENTER - CONE_RADIUS * Math.cos(CONE_HALF_ANGLE);
/**
 * From the centre to the left end of the rim, clockwise along the arc to the right end, and back.
 */
const CONE = `M ${CENTER} ${CENTER} L ${CENTER - RIM_X} ${RIM_Y} A ${CONE_RADIUS} ${CONE_RADIUS} 0 0 1 ${CENTER + RIM_X} ${RIM_Y} Z`;

interface Props {
  /** Degrees clockwise from the top of the screen; NaN while unknown. */
  heading: SharedValue<number>;
}

/** Dot for the user's position, with a cone in the direction of the heading. */
export function HeadingPuck({ heading }: Props) {
  const color = useUserRingColor();
  const { primary } = useM3Colors();
  const backdrop = useBackdropColor();
  // Gradient ids must be unique in the whole page.
  const gradient = `cone-${useId()}`;
  // An unknown heading hides the cone and leaves the dot. The angle falls back to 0, since NaN
  // would not make a valid rotation.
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
              r={CONE_RADIUS}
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

/**
 * The dot is 18 px wide including its border of 2 px on either side, which leaves 14 px of fill.
 * Its radius exceeds half the width, so it is fully round.
 */
const styles = StyleSheet.create({
  puck: {
    width: HEADING_PUCK_SIZE,
    height: HEADING_PUCK_SIZE,
    alignItems: "center",
    justifyContent: "center",
    pointerEvents: "none",
  },
  dot: {
    width: HEADING_PUCK_DOT_SIZE + DOT_BORDER,
    height: HEADING_PUCK_DOT_SIZE + DOT_BORDER,
    borderRadius: HEADING_PUCK_DOT_SIZE,
    borderWidth: DOT_BORDER,
  },
});
