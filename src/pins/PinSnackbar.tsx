/*
 * Shows a notice above the floating button, reads out its announcement if it has one, and asks the
 * caller to dismiss it after a timeout. The caller owns the notice: the bar goes away when
 * `notice` becomes null, not when the timer fires.
 */
import { type ComponentProps, type ReactNode, useEffect, useEffectEvent } from "react";
import { StyleSheet, View } from "react-native";
import Animated, { FadeInDown, FadeOutDown } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { announce } from "@/platform/screenReader";
import { FAB_CLEARANCE, FAB_EDGE_MARGIN } from "@/ui/fab/fabLayout";
import { CoachSnackbar } from "@/ui/status/CoachSnackbar";
import { useScreenReader } from "@/ui/useScreenReader";

const SHOWN_MS = 5000;
const SHOWN_WITH_SCREEN_READER_MS = 10_000;

/** Content of a snackbar. */
export interface PinNotice {
  /** Changes with every notice, which restarts the timeout. */
  key: number;
  message: string;
  /** For screen readers; says more than the message. */
  announcement?: string;
}

interface Props extends Pick<ComponentProps<typeof CoachSnackbar>, "icon" | "action"> {
  notice: PinNotice | null;
  onDismiss: () => void;
}

/** A snackbar with a timeout. */
export function PinSnackbar({ notice, icon, action, onDismiss }: Props) {
  const isReadAloud = useScreenReader();
  // Calls the latest `onDismiss` without being an effect dependency, so a caller's new inline
  // function doesn't restart the timeout.
  const dismiss = useEffectEvent(() => onDismiss());
  // Read when the timer starts; switching the screen reader on later doesn't lengthen a running
  // timeout.
  const shownMs = useEffectEvent(() => (isReadAloud ? SHOWN_WITH_SCREEN_READER_MS : SHOWN_MS));

  const key = notice?.key;
  const announcement = notice?.announcement;
  // A new key clears the old timer first, so an earlier notice can't dismiss its successor. Two
  // notices with the same text still get a full timeout each.
  useEffect(() => {
    if (key === undefined) return;
    if (announcement) announce(announcement);
    const timer = setTimeout(() => dismiss(), shownMs());
    return () => clearTimeout(timer);
  }, [key, announcement]);

  if (!notice) return null;
  // The key remounts the bar, so a new notice plays the entering animation again.
  return (
    <Animated.View
      key={notice.key}
      entering={FadeInDown.duration(200)}
      exiting={FadeOutDown.duration(160)}
      style={styles.bar}
    >
      <CoachSnackbar icon={icon} iconSolid message={notice.message} action={action} />
    </Animated.View>
  );
}

/** Stacks notices and snackbars above the floating button. */
export function SnackbarStack({ children }: { children: ReactNode }) {
  const { bottom } = useSafeAreaInsets();
  // With `box-none` the stack itself takes no touches, so those beside the bars reach the screen
  // below.
  return (
    <View pointerEvents="box-none" style={[styles.stack, { bottom: FAB_CLEARANCE + bottom }]}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  stack: { position: "absolute", left: FAB_EDGE_MARGIN, right: FAB_EDGE_MARGIN, gap: 8 },
  // Keeps the action near its message on wide windows.
  bar: { width: "100%", maxWidth: 560, alignSelf: "center" },
});
