import { useEffect, useRef } from "react";
import {
  type SharedValue,
  useSharedValue,
  withTiming,
  type WithTimingConfig,
} from "react-native-reanimated";

/** Animated value that starts at `target` and moves to each new one. */
export function useTween(target: number, timing: WithTimingConfig): SharedValue<number> {
  const value = useSharedValue(target);
  // Not `value` itself: right after an animation has begun it still holds the old target.
  const aim = useRef(target);
  useEffect(() => {
    if (target === aim.current) return;
    aim.current = target;
    value.set(withTiming(target, timing));
  }, [target, timing, value]);
  return value;
}
