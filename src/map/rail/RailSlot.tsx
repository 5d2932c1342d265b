import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { useTween } from "@/ui/useTween";

const REVEAL_MS = 180;
const REVEAL_MIN_SCALE = 0.8;

/** One control of the rail; it fades in and out and keeps its place while hidden. */
export function RailSlot({ shown, children }: { shown: boolean; children: ReactNode }) {
  const progress = useTween(shown ? 1 : 0, { duration: REVEAL_MS });
  const reveal = useAnimatedStyle(() => ({
    // Removes hidden controls from the tab order.
    display: progress.get() === 0 ? "none" : "flex",
    opacity: progress.get(),
    transform: [{ scale: REVEAL_MIN_SCALE + (1 - REVEAL_MIN_SCALE) * progress.get() }],
  }));
  return (
    <View style={styles.slot}>
      <Animated.View pointerEvents={shown ? "auto" : "none"} aria-hidden={!shown} style={reveal}>
        {children}
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { width: PILL_COLLAPSED_SIZE, height: PILL_COLLAPSED_SIZE, pointerEvents: "box-none" },
});
