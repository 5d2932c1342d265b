import { useEffect } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useFrameCallback,
  useSharedValue,
} from "react-native-reanimated";
import { RING_COUNT, ringAt } from "./geometry";

interface Props {
  /** The rings stand still while false. */
  active: boolean;
  color: string;
  /** Diameter of a ring before it grows. */
  size: number;
  /** Line width before a ring grows. */
  stroke?: number;
  cycleMs?: number | SharedValue<number>;
  /** The share of a cycle in which a ring is visible. */
  duty?: number | SharedValue<number>;
  /** A ring grows to 1 + `expand` times its size. */
  expand?: number;
}

/** Rings that grow and fade out around the centre, one after the other. */
export function SonarRings({
  active,
  color,
  size,
  stroke = 5,
  cycleMs = 3000,
  duty = 1,
  expand = 0.9,
}: Props) {
  const look = { color, size, stroke, duty: useAnimatedValue(duty), expand };
  const cycleValue = useAnimatedValue(cycleMs);
  const progress = useSharedValue(0);
  const clock = useFrameCallback(({ timeSincePreviousFrame }) => {
    const cycle = cycleValue.get();
    if (!timeSincePreviousFrame || cycle <= 0) return;
    progress.set((progress.get() + timeSincePreviousFrame / cycle) % 1);
  }, false);
  useEffect(() => {
    clock.setActive(active);
    return () => clock.setActive(false);
  }, [active, clock]);
  return Array.from({ length: RING_COUNT }, (_, i) => (
    <Ring key={i} lead={i / RING_COUNT} progress={progress} {...look} />
  ));
}

/** Copies a plain number into an animated value; returns an animated value unchanged. */
function useAnimatedValue(value: number | SharedValue<number>): SharedValue<number> {
  const isNumber = typeof value === "number";
  const own = useSharedValue(isNumber ? value : 0);
  useEffect(() => {
    if (typeof value === "number") own.set(value);
  }, [value, own]);
  return isNumber ? own : value;
}

interface RingProps extends Required<Pick<Props, "color" | "size" | "stroke" | "expand">> {
  duty: SharedValue<number>;
  /** Share of a cycle by which this ring is ahead. */
  lead: number;
  progress: SharedValue<number>;
}

function Ring({ lead, progress, color, size, stroke, duty, expand }: RingProps) {
  const look = useAnimatedStyle(() => {
    const { opacity, scale } = ringAt((progress.get() + lead) % 1, duty.get(), expand);
    return { opacity, transform: [{ scale }] };
  });
  const frame = {
    width: size,
    height: size,
    margin: -size / 2,
    borderRadius: size / 2,
    borderWidth: stroke,
    borderColor: color,
  };
  return <Animated.View style={[styles.ring, frame, look]} />;
}

const styles = StyleSheet.create({ ring: { position: "absolute", top: "50%", left: "50%" } });
