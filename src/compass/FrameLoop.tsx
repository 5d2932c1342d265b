/*
 * Keeps an invisible view in endless motion, so that frames are produced even when nothing else on
 * the screen changes.
 */
import { useEffect } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useFrameCallback,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";

/** Makes the UI thread draw every frame, for performance measurements by developers. */
export function FrameLoop() {
  const turn = useSharedValue(0);
  // Empty on purpose: being registered is enough to request a callback for each frame.
  useFrameCallback(() => {});
  useEffect(() => {
    // Repeats without end and reverses each time, so the value runs from 0 to 1 and back in two
    // seconds.
    turn.set(withRepeat(withTiming(1, { duration: 1000 }), -1, true));
    return () => cancelAnimation(turn);
  }, [turn]);
  const move = useAnimatedStyle(() => ({ transform: [{ translateX: 0.001 * turn.get() }] }));
  return <Animated.View style={[styles.hidden, move]} />;
}

const styles = StyleSheet.create({
  hidden: { position: "absolute", width: 1, height: 1, opacity: 0, pointerEvents: "none" },
});
