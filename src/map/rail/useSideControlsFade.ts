import { useAnimatedStyle } from "react-native-reanimated";
import { useTween } from "@/ui/useTween";

const FADE = { duration: 180 };

/** Fades a column of controls; hidden ones take no touches and no screen reader focus. */
export function useSideControlsFade(hidden: boolean) {
  const opacity = useTween(hidden ? 0 : 1, FADE);
  const style = useAnimatedStyle(() => ({
    display: opacity.get() === 0 ? "none" : "flex",
    opacity: opacity.get(),
  }));
  return {
    style,
    pointerEvents: hidden ? "none" : "box-none",
    "aria-hidden": hidden,
  } as const;
}
