/*
 * Drives opacity, scale and display of a control from one progress value between 0 and 1, inside a
 * box of fixed size that keeps the neighbours from moving.
 */
import { type ReactNode, useEffect } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";

const REVEAL = { duration: 180 };
const HIDDEN_SCALE = 0.8;

/** Fades a round control in and out; it keeps its room in the rail. */
export function Reveal({ shown, children }: { shown: boolean; children: ReactNode }) {
  // Starts at its target, so a control that is shown on mount appears without a fade.
  const progress = useSharedValue(shown ? 1 : 0);
  useEffect(() => progress.set(withTiming(shown ? 1 : 0, REVEAL)), [shown, progress]);
  // Halfway through, the opacity is 0.5 and the scale 0.9. Display becomes "none" only at exactly
  // 0, so the fade-out stays visible to its end.
  const look = useAnimatedStyle(() => ({
    // Also takes it out of the tab order.
    display: progress.get() === 0 ? "none" : "flex",
    opacity: progress.get(),
    transform: [{ scale: HIDDEN_SCALE + (1 - HIDDEN_SCALE) * progress.get() }],
  }));
  return (
    <View style={styles.place}>
      <Animated.View
        pointerEvents={shown ? "auto" : "none"}
        aria-hidden={!shown}
        importantForAccessibility={shown ? "auto" : "no-hide-descendants"}
        style={look}
      >
        {children}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { width: PILL_COLLAPSED_SIZE, height: PILL_COLLAPSED_SIZE, pointerEvents: "box-none" },
});
