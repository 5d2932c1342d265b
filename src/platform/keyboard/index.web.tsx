import { useEffect } from "react";
import Animated, { type SharedValue, useSharedValue } from "react-native-reanimated";
import type { KeyboardScrollViewProps, KeyboardTrackingProps, ReadPageShift } from "./types";

export function KeyboardTracking({ children }: KeyboardTrackingProps) {
  return children;
}

/** Browsers scroll the focused input into view themselves. */
export function KeyboardScrollView({ bottomOffset: _, ...props }: KeyboardScrollViewProps) {
  return <Animated.ScrollView {...props} />;
}

export const readPageShift: ReadPageShift = () => {
  "worklet";
  return window.visualViewport?.pageTop ?? 0;
};

/** Derived from the visual viewport, which shrinks when the keyboard covers the page. */
export function useKeyboardHeight(): SharedValue<number> {
  const height = useSharedValue(0);
  useEffect(() => {
    const visible = window.visualViewport;
    if (!visible) return;
    const measure = () =>
      height.set(Math.max(0, window.innerHeight - visible.height * visible.scale));
    measure();
    visible.addEventListener("resize", measure);
    return () => visible.removeEventListener("resize", measure);
  }, [height]);
  return height;
}
