import { useEffect, useRef } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from "react-native-reanimated";
import { NAV_ARROW_SIZE } from "@/navigate/arrow/geometry";
import { InterferenceArrow } from "@/navigate/arrow/InterferenceArrow";
import { useM3Colors } from "@/theme/ThemeContext";
import type { ArrowPlace } from "./arrowPlace";

const MOVE = { damping: 22, stiffness: 90, mass: 1 };

interface Props {
  /** Null until the layout is measured. */
  place: ArrowPlace | null;
  /** Clockwise from the top of the screen. */
  turnDeg: SharedValue<number>;
  /** The direction can't be trusted. */
  isDisturbed: boolean;
  /** Label for screen readers. */
  label?: string;
}

/** The arrow over the screen: the phone's direction, after the guess the target's. */
export function PlayArrow({ place, turnDeg, isDisturbed, label }: Props) {
  const { primary } = useM3Colors();
  const { x, y, scale } = useMove(place);
  const style = useAnimatedStyle(() => ({
    transform: [
      { translateX: x.get() },
      { translateY: y.get() },
      { rotate: `${turnDeg.get()}deg` },
      { scale: scale.get() },
    ],
  }));
  return (
    <View
      {...(label
        ? { accessible: true, role: "img", "aria-label": label }
        : { "aria-hidden": true })}
      style={styles.layer}
    >
      {place && (
        <Animated.View style={style}>
          <InterferenceArrow size={NAV_ARROW_SIZE} color={primary} active={isDisturbed} />
        </Animated.View>
      )}
    </View>
  );
}

/** Starts at the first place and animates to later ones. */
function useMove(place: ArrowPlace | null) {
  const x = useSharedValue(0);
  const y = useSharedValue(0);
  const scale = useSharedValue(1);
  const isPlaced = useRef(false);
  useEffect(() => {
    if (!place) return;
    const to = (value: number) => (isPlaced.current ? withSpring(value, MOVE) : value);
    x.set(to(place.x));
    y.set(to(place.y));
    scale.set(to(place.scale));
    isPlaced.current = true;
  }, [place, x, y, scale]);
  return { x, y, scale };
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: "center",
    justifyContent: "center",
    pointerEvents: "none",
  },
});
