import { useEffect, useRef } from "react";
import {
  type SharedValue,
  useSharedValue,
  withTiming,
  type WithTimingConfig,
} from "react-native-reanimated";

/**
 * Animated value that starts at `target` and moves to each new one. A new `attempt` moves it there
 * again, after somebody else has set the value.
 */
export function useTween(
  target: number,
  timing: WithTimingConfig,
  attempt = 0,
): SharedValue<number> {
  const value = useSharedValue(target);
  // Not compared with `value`: right after an animation has begun, it still holds the old target.
  const last = useRef({ target, attempt });
  useEffect(() => {
    if (target === last.current.target && attempt === last.current.attempt) return;
    last.current = { target, attempt };
    value.set(withTiming(target, timing));
  }, [target, timing, attempt, value]);
  return value;
}
