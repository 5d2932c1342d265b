import {
  KeyboardAwareScrollView,
  type KeyboardAwareScrollViewProps,
  KeyboardProvider,
} from "react-native-keyboard-controller";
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
