/*
 * Places a chip at a bearing on the dial and slides it to an outer orbit while pins are in its
 * way. The check runs on the display thread against the shared pin bearings, and its result drives
 * a short tween that the style reads, so moving the chip needs no render.
 */
import type { ReactNode } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { useDial } from "@/compass/dial/DialContext";
import { CHIP_SIZE, COLLISION_ORBIT_RADIUS, PIN_RING_RADIUS, polar } from "@/compass/dial/geometry";
import { useDialBearing } from "@/compass/pins/useActivePin";
import { isPushedOut } from "./pushOut";

const ORBIT_RADIUS = PIN_RING_RADIUS;
const COLLISION_TWEEN_MS = 150;

interface Props {
  /** From true north. */
  bearingDeg: number;
  opacity?: number;
  /** Without one the chip is hidden from screen readers. */
  label?: string;
  children: ReactNode;
}

/** A chip on the ring of the pins that moves outward to make way for them. */
export function RingChip({ bearingDeg, opacity = 1, label, children }: Props) {
  const { pinBearings } = useDial();
  // The pin bearings are relative to the dial's north too, so the two can be compared directly.
  const dialDeg = useDialBearing()(bearingDeg);
  // Handed back to `isPushedOut` on the next check, so the decision can depend on where the chip
  // is now.
  const isOut = useSharedValue(false);
  const push = useSharedValue(0);
  useAnimatedReaction(
    () => isPushedOut(isOut.get(), dialDeg, pinBearings.get()),
    (now, before) => {
      // Without this each new set of pin bearings would restart the tween.
      if (now === before) return;
      isOut.set(now);
      push.set(withTiming(now ? 1 : 0, { duration: COLLISION_TWEEN_MS }));
    },
    [dialDeg],
  );
  // `push` runs from 0 on the ring of the pins to 1 on the outer orbit; at 0.5 the chip is midway
  // between them.
  const place = useAnimatedStyle(() => {
    const { x, y } = polar(
      dialDeg,
      ORBIT_RADIUS + (COLLISION_ORBIT_RADIUS - ORBIT_RADIUS) * push.get(),
    );
    // The point is the middle of the chip, but the view is moved by its top left corner, hence the
    // half size.
    return { transform: [{ translateX: x - CHIP_SIZE / 2 }, { translateY: y - CHIP_SIZE / 2 }] };
  }, [dialDeg]);
  return (
    <Animated.View
      accessible={label !== undefined}
      role="img"
      aria-label={label}
      aria-hidden={label === undefined}
      style={[styles.chip, { opacity }, place]}
    >
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  chip: { position: "absolute", left: 0, top: 0, width: CHIP_SIZE, height: CHIP_SIZE },
});
