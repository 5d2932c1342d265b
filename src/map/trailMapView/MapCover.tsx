import { useEffect } from "react";
import { StyleSheet } from "react-native";
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";

const FADE_MS = 220;
/** A map that takes longer is shown as far as it is. */
const LONGEST_WAIT_MS = 2500;

interface Props {
  color: string;
  isReady: boolean;
}

/** Hides a map until it has a ground. */
export function MapCover({ color, isReady }: Props) {
  const opacity = useSharedValue(1);
  useEffect(() => {
    const lift = () => opacity.set(withTiming(0, { duration: FADE_MS }));
    const timer = setTimeout(lift, isReady ? 0 : LONGEST_WAIT_MS);
    return () => clearTimeout(timer);
  }, [isReady, opacity]);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  return <Animated.View style={[styles.cover, { backgroundColor: color }, fade]} />;
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, pointerEvents: "none" },
});
