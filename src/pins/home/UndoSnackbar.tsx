/*
 * Shows a snackbar with an undo action for the entry it is given and asks its parent to dismiss it
 * once a timer runs out. The parent owns the entry: null renders nothing, and neither the timer
 * nor a press hides the snackbar by itself. An effect tied to the entry's key makes the
 * announcement and starts the timer, and its cleanup stops the timer when the entry changes or
 * goes away.
 */
import { useEffect, useEffectEvent } from "react";
import { StyleSheet } from "react-native";
import Animated, { FadeInDown, FadeOutDown } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { announce } from "@/platform/screenReader";
import { CoachSnackbar } from "@/ui/CoachSnackbar";
import { useScreenReader } from "@/ui/useScreenReader";
import { FAB_CLEARANCE, FAB_EDGE_MARGIN } from "../fab/fabLayout";

const SHOWN_MS = 5000;
const SHOWN_WITH_SCREEN_READER_MS = 10_000;

/** Something that was just done and can be taken back. */
export interface UndoEntry {
  /** When it was done, in ms. */
  key: number;
  pinId: string;
  message: string;
  announcement?: string;
}

interface Props {
  entry: UndoEntry | null;
  actionLabel: string;
  onUndo: () => void;
  onDismiss: () => void;
}

/** Offers to take back the latest deletion for a while, above the floating button. */
export function UndoSnackbar({ entry, actionLabel, onUndo, onDismiss }: Props) {
  const { bottom } = useSafeAreaInsets();
  const isReadAloud = useScreenReader();
  // Effect events read the latest props without being dependencies of the effect. A new onDismiss
  // function or a change of the screen reader state therefore neither restarts the timer nor
  // repeats the announcement.
  const dismiss = useEffectEvent(() => onDismiss());
  const shownMs = useEffectEvent(() => (isReadAloud ? SHOWN_WITH_SCREEN_READER_MS : SHOWN_MS));

  const key = entry?.key;
  const announcement = entry?.announcement;
  useEffect(() => {
    // Compares with undefined, so that a key of 0 would still count as an entry.
    if (key === undefined) return;
    if (announcement) announce(announcement);
    const timer = setTimeout(() => dismiss(), shownMs());
    // Without this, the timer of an earlier entry would dismiss the one that replaced it too soon.
    return () => clearTimeout(timer);
  }, [key, announcement]);

  if (!entry) return null;
  return (
    <Animated.View
      key={entry.key}
      entering={FadeInDown.duration(200)}
      exiting={FadeOutDown.duration(160)}
      pointerEvents="box-none"
      style={[styles.place, { bottom: FAB_CLEARANCE + bottom }]}
    >
      <CoachSnackbar
        icon="trash-can"
        iconSolid
        message={entry.message}
        action={{ label: actionLabel, onPress: onUndo }}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: "absolute", left: FAB_EDGE_MARGIN, right: FAB_EDGE_MARGIN },
});
