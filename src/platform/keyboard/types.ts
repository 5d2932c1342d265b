import type { ReactNode } from "react";
import type { ScrollViewProps } from "react-native";
import type { AnimatedScrollViewProps } from "react-native-reanimated";

export interface KeyboardScrollViewProps extends Omit<ScrollViewProps, "onScroll"> {
  onScroll?: AnimatedScrollViewProps["onScroll"];
  /** Room kept between the focused text input and the keyboard, in px. */
  bottomOffset?: number;
}

export interface KeyboardTrackingProps {
  children: ReactNode;
}
