/*
 * Draws two arcs over each other above the tip of the arrow and fades them with the angle. The
 * wider one spans the full angle, the stronger one half of it, so the direction looks more likely
 * near the middle.
 */
import { useEffect } from "react";
import { StyleSheet } from "react-native";
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { useLastShown } from "@/ui/useLastShown";
import { arcPath } from "./geometry";

const FADE_MS = 250;

interface Props {
  arrowSize: number;
  color: string;
  /** 0 hides the arc. */
  halfAngleDeg: number;
}

/** Arc around the arrow's tip that shows how uncertain its direction is. */
export function UncertaintyArc({ arrowSize, color, halfAngleDeg }: Props) {
  const isShown = halfAngleDeg > 0;
  // The angle is null while the arc is hidden. As long as the hook still yields a number, the arc
  // stays mounted and can fade out with that angle instead of collapsing to 0.
  const shownDeg = useLastShown(isShown ? halfAngleDeg : null);
  const opacity = useSharedValue(0);
  useEffect(() => {
    opacity.set(withTiming(isShown ? 1 : 0, { duration: FADE_MS }));
  }, [isShown, opacity]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  if (shownDeg === null) return null;

  // An arrow of 240 px gives a stroke of 10, a radius of 135 and a square of 282 px. The square
  // holds the whole circle plus half a stroke on each side, so arcs of any angle fit without being
  // clipped.
  const stroke = arrowSize / 24;
  const radius = arrowSize / 2 + 1.5 * stroke;
  const side = Math.ceil(2 * radius + stroke) + 2;
  const line = {
    stroke: color,
    strokeWidth: stroke,
    strokeLinecap: "round",
    fill: "none",
  } as const;
  return (
    <Animated.View style={[styles.square, { margin: -side / 2 }, fade]}>
      <Svg width={side} height={side}>
        <Path d={arcPath(side / 2, radius, shownDeg)} {...line} strokeOpacity={0.22} />
        <Path d={arcPath(side / 2, radius, shownDeg / 2)} {...line} strokeOpacity={0.5} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ square: { position: "absolute", top: "50%", left: "50%" } });
