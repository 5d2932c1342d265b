import { useEffect } from "react";
import { useAnimatedStyle, useSharedValue, withTiming } from "react-native-reanimated";

const FADE = { duration: 180 };

/** Fades a column of controls; hidden ones take no touches and no screen reader focus. */
export function useSideControlsFade(hidden: boolean) {
  const opacity = useSharedValue(hidden ? 0 : 1);
  useEffect(() => opacity.set(withTiming(hidden ? 0 : 1, FADE)), [hidden, opacity]);
  const style = useAnimatedStyle(() => ({
    display: opacity.get() === 0 ? "none" : "flex",
    opacity: opacity.get(),
  }));
  return {
    style,
    pointerEvents: hidden ? "none" : "box-none",
    "aria-hidden": hidden,
    importantForAccessibility: hidden ? "no-hide-descendants" : "auto",
  } as const;
}
