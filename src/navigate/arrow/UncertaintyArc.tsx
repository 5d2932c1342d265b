import { useEffect, useState } from "react";
import { StyleSheet } from "react-native";
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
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
  // The arc keeps its width while it fades out.
  const [heldDeg, setHeldDeg] = useState(halfAngleDeg);
  if (isShown && heldDeg !== halfAngleDeg) setHeldDeg(halfAngleDeg);
  const opacity = useSharedValue(0);
  useEffect(() => {
    opacity.set(withTiming(isShown ? 1 : 0, { duration: FADE_MS }));
  }, [isShown, opacity]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  if (heldDeg <= 0) return null;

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
        <Path d={arcPath(side / 2, radius, heldDeg)} {...line} strokeOpacity={0.22} />
        <Path d={arcPath(side / 2, radius, heldDeg / 2)} {...line} strokeOpacity={0.5} />
      </Svg>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ square: { position: "absolute", top: "50%", left: "50%" } });
