/*
 * Fades content in and out over the same short time, so that views swapped for one another change
 * in step.
 */
import { Easing, useAnimatedStyle } from "react-native-reanimated";
import { useTween } from "@/ui/useTween";

const FADE_DURATION_MS = 180;
const FADE = { duration: FADE_DURATION_MS, easing: Easing.out(Easing.cubic) };

/** An animated opacity, 1 while `isShown`. */
export function useFade(isShown: boolean) {
  const opacity = useTween(isShown ? 1 : 0, FADE);
  return useAnimatedStyle(() => ({ opacity: opacity.get() }));
}
