import { useEffect } from "react";
import {
  cancelAnimation,
  Easing,
  useFrameCallback,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";

/** Keeps the UI thread drawing every frame, for performance measurements by developers. */
export function FrameLoop() {
  const turn = useSharedValue(0);
  useFrameCallback(() => {});
  useEffect(() => {
    turn.set(withRepeat(withTiming(1, { duration: 1000, easing: Easing.linear }), -1));
    return () => cancelAnimation(turn);
  }, [turn]);
  return null;
}
