import type { ComponentRef, ReactNode, Ref } from "react";
import type { ScrollView, ScrollViewProps } from "react-native";
import type { AnimatedScrollViewProps } from "react-native-reanimated";

export interface KeyboardScrollViewProps extends Omit<ScrollViewProps, "onScroll"> {
  ref?: Ref<ComponentRef<typeof ScrollView>>;
  onScroll?: AnimatedScrollViewProps["onScroll"];
  /** Room kept between the focused text input and the keyboard, in px. */
  bottomOffset?: number;
}

export interface KeyboardTrackingProps {
  children: ReactNode;
}

/**
 * How far the top of the page is above the window, in px: browsers move the page up to show the focused
 * text input above the keyboard. A worklet.
 */
export type ReadPageShift = () => number;
