import type { ReactNode } from "react";
import Animated, { useAnimatedStyle } from "react-native-reanimated";
import { guidanceOpacity } from "./arrivalFade";
import { useArrival } from "./ArrivalProvider";

/** Fades its content out on arrival, and moves it down by `sinkPx`. */
export function FadesOnArrival({ sinkPx = 0, children }: { sinkPx?: number; children: ReactNode }) {
  const { isActive, arrivalProgress } = useArrival();
  const style = useAnimatedStyle(() => {
    const opacity = guidanceOpacity(arrivalProgress.get());
    return { opacity, transform: [{ translateY: sinkPx * (1 - opacity) }] };
  });
  return (
    <Animated.View
      aria-hidden={isActive}
      // A property: in an animated style, browsers would never reset it from "none".
      pointerEvents={isActive ? "none" : "box-none"}
      style={style}
    >
      {children}
    </Animated.View>
  );
}
