import { useEffect } from "react";
import { Dimensions, type ScaledSize } from "react-native";
import Animated, { type SharedValue, useSharedValue } from "react-native-reanimated";
import type { KeyboardScrollViewProps, KeyboardTrackingProps, ReadPageShift } from "./types";

/** Minimum height of a keyboard in px. The toolbars of browsers cover less of the page. */
const MIN_KEYBOARD_HEIGHT = 100;

// React Native for browsers measures the part of the page above the keyboard. Sheets stand at the bottom of the
// page, so they would shrink until they are behind the keyboard. All listeners get the same object.
Dimensions.addEventListener("change", ({ window }: { window: ScaledSize }) => {
  window.height = document.documentElement.clientHeight;
});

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
function readKeyboardHeight(): number {
  const visible = window.visualViewport;
  return visible ? Math.max(0, window.innerHeight - visible.height * visible.scale) : 0;
}

export const isKeyboardOpen = (): boolean => readKeyboardHeight() > MIN_KEYBOARD_HEIGHT;

export function useKeyboardHeight(): SharedValue<number> {
  const height = useSharedValue(0);
  useEffect(() => {
    const visible = window.visualViewport;
    if (!visible) return;
    const measure = () => height.set(readKeyboardHeight());
    measure();
    visible.addEventListener("resize", measure);
    return () => visible.removeEventListener("resize", measure);
  }, [height]);
  return height;
}
