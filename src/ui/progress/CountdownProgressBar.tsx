/*
 * Draws a bar that shrinks steadily to nothing as a known duration runs out. The outer component
 * picks the colour and leaves measuring to `ProgressTrack`, which calls back with a width; the
 * inner one animates the remaining share to 0. The clock is read when the animation starts, so a
 * bar that mounts late still begins at the right length.
 */
import { useEffect } from "react";
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { useM3Colors } from "@/theme/ThemeContext";
import { ProgressTrack } from "./ProgressTrack";
import { remainingTime } from "./remainingTime";

interface Props {
  /** ms since the epoch */
  startedAt: number;
  durationMs: number;
  height?: number;
  color?: string;
  trackOpacity?: number;
}

/** Bar that empties over a known duration. */
export function CountdownProgressBar({
  startedAt,
  durationMs,
  height = 4,
  color,
  trackOpacity = 0.24,
}: Props) {
  const colors = useM3Colors();
  const fill = color ?? colors.primary;
  return (
    <ProgressTrack height={height} color={fill} trackOpacity={trackOpacity}>
      {(width) => (
        <Countdown
          width={width}
          height={height}
          color={fill}
          startedAt={startedAt}
          durationMs={durationMs}
        />
      )}
    </ProgressTrack>
  );
}

interface CountdownProps {
  width: number;
  height: number;
  color: string;
  startedAt: number;
  durationMs: number;
}

function Countdown({ width, height, color, startedAt, durationMs }: CountdownProps) {
  const left = useSharedValue(0);
  useEffect(() => {
    // A start 6 s ago with a duration of 8 s gives 2000 ms and 0.25: the bar begins at a quarter
    // and empties in 2 s.
    const { ms, fraction } = remainingTime(startedAt, durationMs, Date.now());
    // Set without animation first, since `withTiming` starts from the current value.
    left.set(fraction);
    // Also animated with reduced motion, since it shows the time.
    const reduceMotion = ReduceMotion.Never;
    left.set(withTiming(0, { duration: ms, easing: Easing.linear, reduceMotion }));
  }, [startedAt, durationMs, left]);
  // Share and width stay separate, so a new width rescales the bar without restarting the
  // countdown.
  const size = useAnimatedStyle(() => ({ width: width * left.get() }));
  return (
    <Animated.View style={[{ height, borderRadius: height / 2, backgroundColor: color }, size]} />
  );
}
