import type { ReactNode } from "react";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import { wayShare } from "./arrivalFade";
import { useArrival } from "./ArrivalProvider";

/** Fades out on arrival, and moves down by `sinkPx`. */
export function LeavesOnArrival({
  sinkPx = 0,
  children,
}: {
  sinkPx?: number;
  children: ReactNode;
}) {
  const { isActive, progress } = useArrival();
  const style = useAnimatedStyle(() => {
    const share = wayShare(progress.get());
    return { opacity: share, transform: [{ translateY: sinkPx * (1 - share) }] };
  });
  return (
    <Animated.View
      aria-hidden={isActive}
      // A prop, since browsers keep `pointerEvents` from an animated style.
      pointerEvents={isActive ? "none" : "box-none"}
      style={style}
    >
      {children}
    </Animated.View>
  );
}
