/*
 * Flashes a red dot above the app's content when a counter in the app store changes. The outer
 * component subscribes to the developer switch alone and mounts the dot while it is on. The dot
 * subscribes to the counter and animates a shared value, so a flash needs no render for its
 * frames.
 */
import { useEffect } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useAppStore } from "@/store/appStore";

const SIZE = 28;
const RISE = { duration: 60 };
const FALL = { duration: 300 };

function Dot() {
  const { top } = useSafeAreaInsets();
  const tick = useAppStore((state) => state.gpsActivityTick);
  /** 0: invisible; 1: full opacity and size. */
  const pulse = useSharedValue(0);
  // Runs on mount as well: if the counter is already above 0, switching the dot on flashes it
  // once.
  useEffect(() => {
    if (tick > 0) pulse.set(withSequence(withTiming(1, RISE), withTiming(0, FALL)));
  }, [tick, pulse]);
  // The scale goes from 0.7 at rest to 1.2 at the peak, where the dot is 33.6 wide.
  const style = useAnimatedStyle(() => ({
    opacity: pulse.get(),
    transform: [{ scale: 0.7 + 0.5 * pulse.get() }],
  }));
  return (
    <View aria-hidden style={[styles.layer, { top }]}>
      <Animated.View style={[styles.dot, style]} />
    </View>
  );
}

/** A dot that flashes with each accepted fix; for developers. */
export function GpsActivityIndicator() {
  return useAppStore((state) => state.devShowGpsPulse) && <Dot />;
}

const styles = StyleSheet.create({
  layer: { position: "absolute", start: 0, end: 0, zIndex: 9999, pointerEvents: "none" },
  dot: {
    position: "absolute",
    end: "33%",
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    backgroundColor: "#ff0000",
  },
});
