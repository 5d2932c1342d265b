import { useAnimatedStyle } from "react-native-reanimated";
import { useTween } from "@/ui/useTween";

const FADE = { duration: 180 };

/** Animated style that fades a column of controls in and out. */
export function useSideControlsFade(hidden: boolean) {
  const opacity = useTween(hidden ? 0 : 1, FADE);
  return useAnimatedStyle(() => ({
    display: opacity.get() === 0 ? "none" : "flex",
    opacity: opacity.get(),
  }));
}
