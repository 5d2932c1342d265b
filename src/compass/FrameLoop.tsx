import { useEffect } from "react";
import {
  cancelAnimation,
  Easing,
  useFrameCallback,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";

/** Keeps the display's thread at work in every frame, for developers who measure what that costs. */
export function FrameLoop() {
  const turn = useSharedValue(0);
  useFrameCallback(() => {});
  useEffect(() => {
    turn.set(withRepeat(withTiming(1, { duration: 1000, easing: Easing.linear }), -1));
    return () => cancelAnimation(turn);
  }, [turn]);
  return null;
}
