/*
 * Runs an endless animation on a shared value, so the opacity changes without a render for each
 * frame.
 */
import { useEffect } from "react";
import {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";

/** Style that pulses between full and a lower opacity. */
export function usePulse(isPulsing: boolean, faded: number, halfBeatMs: number) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    if (!isPulsing) return;
    const half = { duration: halfBeatMs, easing: Easing.inOut(Easing.ease) };
    // -1 repeats without end and `true` reverses every second pass, so a full beat takes twice
    // `halfBeatMs`.
    opacity.set(withRepeat(withTiming(faded, half), -1, true));
    return () => {
      cancelAnimation(opacity);
      // A pulse stopped midway would otherwise leave the view faded.
      opacity.set(1);
    };
  }, [isPulsing, faded, halfBeatMs, opacity]);
  return useAnimatedStyle(() => ({ opacity: opacity.get() }));
}
