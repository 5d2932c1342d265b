/*
 * Draws an arc along the pins' ring and fades it with the active state of its cluster. Two
 * opacities multiply: the animated one of the view, and the fixed one of the path, which depends
 * on the uncertainty.
 */
import { memo } from "react";
import { StyleSheet } from "react-native";
import Animated, { type SharedValue, useAnimatedStyle } from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { CANVAS_SIZE, PIN_RING_RADIUS, polar } from "@/compass/dial/geometry";
import { uncertaintyArcOpacity } from "./markerLook";
import { useActiveProgress } from "./useActiveProgress";

/**
 * Limits the arc to a quarter of the ring, however vague the bearing.
 */
const UNCERTAINTY_ARC_MAX_HALF_DEG = 45;
const UNCERTAINTY_ARC_STROKE = 6;
const UNCERTAINTY_ARC_FADE_IN_MS = 180;
const UNCERTAINTY_ARC_FADE_OUT_MS = 220;

interface Props {
  /** From the dial's north. */
  bearingDeg: number;
  sigmaDeg: number;
  memberIndices: readonly number[];
  activePinIndex: SharedValue<number>;
  color: string;
}

/** The uncertainty of a cluster's bearing, shown while the phone points at one of its pins. */
export const UncertaintyArc = memo(function UncertaintyArc({
  bearingDeg,
  sigmaDeg,
  memberIndices,
  activePinIndex,
  color,
}: Props) {
  const alpha = useActiveProgress(
    memberIndices,
    activePinIndex,
    UNCERTAINTY_ARC_FADE_IN_MS,
    UNCERTAINTY_ARC_FADE_OUT_MS,
  );
  const fade = useAnimatedStyle(() => ({ opacity: alpha.get() }));
  // As a hardware texture on Android, the drawing needn't be rasterized again for each step of the
  // fade.
  return (
    <Animated.View
      aria-hidden
      renderToHardwareTextureAndroid
      style={[StyleSheet.absoluteFill, fade]}
    >
      <Svg width={CANVAS_SIZE} height={CANVAS_SIZE}>
        <Path
          d={uncertaintyArcPath(bearingDeg, sigmaDeg)}
          fill="none"
          stroke={color}
          strokeWidth={UNCERTAINTY_ARC_STROKE}
          strokeLinecap="round"
          opacity={uncertaintyArcOpacity(sigmaDeg)}
        />
      </Svg>
    </Animated.View>
  );
});

/** An arc of the pins' ring, `sigmaDeg` to both sides of the bearing. */
function uncertaintyArcPath(bearingDeg: number, sigmaDeg: number): string {
  // A bearing of 10 with a sigma of 60 runs from -35 to 55.
  const half = Math.min(sigmaDeg, UNCERTAINTY_ARC_MAX_HALF_DEG);
  const from = polar(bearingDeg - half, PIN_RING_RADIUS);
  const to = polar(bearingDeg + half, PIN_RING_RADIUS);
  const radius = PIN_RING_RADIUS;
  // The flags pick the shorter arc, drawn clockwise. That holds because the span stays below 180
  // degrees; with the ends swapped, the arc would bulge toward the middle of the dial.
  return `M ${from.x} ${from.y} A ${radius} ${radius} 0 0 1 ${to.x} ${to.y}`;
}
