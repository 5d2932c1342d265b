import {
  KeyboardAwareScrollView,
  type KeyboardAwareScrollViewProps,
  KeyboardProvider,
  useReanimatedKeyboardAnimation,
} from "react-native-keyboard-controller";
import { type SharedValue, useDerivedValue } from "react-native-reanimated";
import type { KeyboardScrollViewProps, KeyboardTrackingProps } from "./types";

/** Each window needs a tracking of its own around what follows the keyboard in it. */
export function KeyboardTracking({ children }: KeyboardTrackingProps) {
  return (
    <KeyboardProvider statusBarTranslucent navigationBarTranslucent>
      {children}
    </KeyboardProvider>
  );
}

/** Keeps the focused text input above the keyboard. */
export function KeyboardScrollView({ onScroll, ...props }: KeyboardScrollViewProps) {
  // The package hands the handler to an animated scroll view but types it as a plain one.
  const handler = onScroll as KeyboardAwareScrollViewProps["onScroll"];
  return <KeyboardAwareScrollView {...props} onScroll={handler} />;
}

/** What the keyboard covers at the bottom of the window, in px; for what lies inside a tracking. */
export function useKeyboardHeight(): SharedValue<number> {
  const { height } = useReanimatedKeyboardAnimation();
  return useDerivedValue(() => -height.get());
}
