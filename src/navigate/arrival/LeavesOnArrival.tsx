import type { ReactNode } from "react";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import { wayShare } from "./arrivalFade";
import { useArrival } from "./ArrivalProvider";

/** Belongs to the way: it makes room for the place, and may sink meanwhile. */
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
      // In an animated style a browser would keep "none" for good.
      pointerEvents={isActive ? "none" : "box-none"}
      style={style}
    >
      {children}
    </Animated.View>
  );
}
