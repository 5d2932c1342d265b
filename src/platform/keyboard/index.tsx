import { createContext, type Ref, use } from "react";
// oxlint-disable-next-line no-restricted-imports -- draws no text
import { TextInput } from "react-native";
import {
  KeyboardAwareScrollView,
  type KeyboardAwareScrollViewProps,
  type KeyboardAwareScrollViewRef,
  KeyboardController,
  KeyboardProvider,
  useReanimatedKeyboardAnimation,
} from "react-native-keyboard-controller";
import { type SharedValue, useDerivedValue } from "react-native-reanimated";
import type { KeyboardScrollViewProps, KeyboardTrackingProps, ReadPageShift } from "./types";

const TrackingContext = createContext(false);

/** Provides the keyboard height to its children, also to those in a modal window. */
export function KeyboardTracking({ children }: KeyboardTrackingProps) {
  // Two providers that see the same modal window open both pause, and only one resumes afterwards.
  if (use(TrackingContext)) return children;
  return (
    <TrackingContext value>
      <KeyboardProvider statusBarTranslucent navigationBarTranslucent>
        {children}
      </KeyboardProvider>
    </TrackingContext>
  );
}

/** Keeps the focused text input above the keyboard. */
export function KeyboardScrollView({ ref, onScroll, ...props }: KeyboardScrollViewProps) {
  // The package hands the handler to an animated scroll view but types it as a plain one.
  const handler = onScroll as KeyboardAwareScrollViewProps["onScroll"];
  return (
    <KeyboardAwareScrollView
      {...props}
      ref={ref as Ref<KeyboardAwareScrollViewRef>}
      onScroll={handler}
    />
  );
}

/** Phones don't move the window for the keyboard. */
export const readPageShift: ReadPageShift = () => {
  "worklet";
  return 0;
};

/** `isVisible` alone stays true until the keyboard's closing animation has ended. */
export const isKeyboardOpen = (): boolean =>
  TextInput.State.currentlyFocusedInput() !== null && KeyboardController.isVisible();

/** Height of the window area that the keyboard covers, in px. Requires `KeyboardTracking`. */
export function useKeyboardHeight(): SharedValue<number> {
  const { height } = useReanimatedKeyboardAnimation();
  return useDerivedValue(() => -height.get());
}
