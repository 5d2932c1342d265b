import Animated from "react-native-reanimated";
import type { KeyboardScrollViewProps, KeyboardTrackingProps } from "./types";

export function KeyboardTracking({ children }: KeyboardTrackingProps) {
  return children;
}

/** A browser brings the focused input into view by itself. */
export function KeyboardScrollView({ bottomOffset: _, ...props }: KeyboardScrollViewProps) {
  return <Animated.ScrollView {...props} />;
}
