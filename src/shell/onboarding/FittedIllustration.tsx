/*
 * Measures the frame and the content, then shrinks the content if it is too tall.
 */
import { type ReactNode, useState } from "react";
import { StyleSheet, View } from "react-native";

/** Scales its content down to the available height. */
export function FittedIllustration({ children }: { children: ReactNode }) {
  const [availablePx, setAvailablePx] = useState<number | null>(null);
  const [contentPx, setContentPx] = useState<number | null>(null);
  const isMeasured = availablePx !== null && contentPx !== null;
  // A frame of 200 and content of 250 give 0.8; smaller content is never enlarged. The transform
  // doesn't change the layout height, so scaling triggers no new measurement.
  const scale = isMeasured ? Math.min(1, availablePx / contentPx) : 1;
  return (
    <View
      aria-hidden
      onLayout={({ nativeEvent }) => setAvailablePx(nativeEvent.layout.height)}
      style={styles.frame}
    >
      <View
        onLayout={({ nativeEvent }) => setContentPx(nativeEvent.layout.height)}
        style={[styles.content, { opacity: isMeasured ? 1 : 0, transform: [{ scale }] }]}
      >
        {children}
      </View>
    </View>
  );
}

/**
 * Content that is too tall overflows at the top, so it must shrink towards its bottom edge.
 */
const styles = StyleSheet.create({
  frame: { flex: 1, minHeight: 0, alignItems: "center", justifyContent: "flex-end" },
  content: { transformOrigin: "bottom" },
});
