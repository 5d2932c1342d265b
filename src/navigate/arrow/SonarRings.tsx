import { useEffect } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useFrameCallback,
  useSharedValue,
} from "react-native-reanimated";
import { ringAt } from "./geometry";

interface Props {
  /** The rings stand still while false. */
  active: boolean;
  color: string;
  /** Diameter before a ring grows. */
  size: number;
  stroke: number;
  cycleMs: SharedValue<number>;
  /** The share of a cycle in which a ring is visible. */
  duty: SharedValue<number>;
  /** A ring grows by this many times its size. */
  expand: number;
}

/** Two rings that spread from the target's place, half a cycle apart. */
export function SonarRings({ active, cycleMs, ...look }: Props) {
  const progress = useSharedValue(0);
  const clock = useFrameCallback(({ timeSincePreviousFrame }) => {
    const cycle = cycleMs.get();
    if (!timeSincePreviousFrame || cycle <= 0) return;
    progress.set((progress.get() + timeSincePreviousFrame / cycle) % 1);
  }, false);
  useEffect(() => {
    clock.setActive(active);
    return () => clock.setActive(false);
  }, [active, clock]);
  return (
    <>
      <Ring lead={0} progress={progress} {...look} />
      <Ring lead={0.5} progress={progress} {...look} />
    </>
  );
}

interface RingProps extends Omit<Props, "active" | "cycleMs"> {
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
