/*
 * Shows a modal card over a scrim and animates both in and out. The owner controls `visible`; the
 * local state `shown` keeps the layer rendered after that turns false, until the closing animation
 * has finished. Button presses go through an action lock that opens and closes with the dialog,
 * while a tap outside or a back request only tells the owner, who then hides the dialog.
 */
import { type ComponentRef, useEffect, useId, useLayoutEffect, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { ignoreSecondTap } from "@/platform/doubleTap";
import { focusLayer } from "@/platform/modalFocus";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { LIVE_PART } from "@/ui/text/liveRegion";
import { createActionLock } from "./actionLock";
import { DialogCard, type DialogContent } from "./DialogCard";
import { Scrim } from "./Scrim";
import { useModalFocus } from "./useModalFocus";

/** Duration of the closing animation. */
export const M3_DIALOG_EXIT_MS = 150;

const FADE_MS = 200;
const GROW_MS = 250;
const HIDDEN_SCALE = 0.85;

interface Props extends DialogContent {
  visible: boolean;
  /** Called by a tap outside, Escape and the back button; the owner then hides the dialog. */
  onDismiss: () => void;
  /** Called by Escape and the back button instead of `onDismiss`. */
  onBack?: () => void;
  /** The surrounding window already has the role "dialog". */
  hasWindow?: boolean;
}

/** Modal dialog inside its parent; `DialogWindow` covers the whole window. */
export function M3Dialog({
  visible,
  onDismiss,
  onBack = onDismiss,
  hasWindow = false,
  ...content
}: Props) {
  const colors = useM3Colors();
  const [shown, setShown] = useState(visible);
  // Setting the state while rendering makes React render again before it commits, so the card is
  // already there when the effects below run for an opening.
  if (visible && !shown) setShown(true);
  // Both values start hidden, so a dialog that is mounted visible also animates in.
  const opacity = useSharedValue(0);
  const scale = useSharedValue(HIDDEN_SCALE);
  const titleId = useId();
  const card = useRef<ComponentRef<typeof View>>(null);
  // The initializer creates one lock for the life of the component; a new one per render would
  // forget which actions have run. The callback runs before the action, and only for presses that
  // the lock lets through.
  const [lock] = useState(() =>
    createActionLock(() => {
      // The next dialog may have its buttons in the same places.
      ignoreSecondTap();
      hapticTabSwitch();
    }),
  );

  // A new title counts as a new opening.
  useLayoutEffect(() => {
    // Opening clears the used button indexes. If the owner swaps one question for another without
    // hiding the dialog, the button in the same position works again.
    if (visible) lock.open();
    else lock.close();
  }, [visible, content.title, lock]);

  useEffect(() => {
    const easing = Easing.inOut(Easing.ease);
    if (visible) {
      opacity.set(withTiming(1, { duration: FADE_MS, easing }));
      scale.set(withTiming(1, { duration: GROW_MS, easing }));
      return;
    }
    const closing = { duration: M3_DIALOG_EXIT_MS, easing };
    opacity.set(withTiming(0, closing));
    scale.set(
      withTiming(HIDDEN_SCALE, closing, (finished) => {
        // Reopening during the closing animation replaces it, and `finished` is then false, so the
        // dialog stays rendered. The callback runs on the UI thread, hence the detour to set React
        // state.
        if (finished) scheduleOnRN(setShown, false);
      }),
    );
  }, [visible, opacity, scale]);

  // The scrim can still be tapped while the dialog fades out; the check keeps the owner from being
  // told twice.
  const dismiss = () => {
    if (visible) onDismiss();
  };
  // The focus is released as soon as closing starts, not when the animation ends.
  useModalFocus(card, visible && shown, () => {
    if (visible) onBack();
  });
  useEffect(() => focusLayer(card.current), [content.title]);

  // The scrim only fades; the card also grows from 0.85 to full size.
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  const grow = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ scale: scale.get() }],
  }));
  // This return must stay below the hooks, since React needs the same hooks in each render.
  if (!shown) return null;
  return (
    <View style={styles.layer}>
      <Animated.View aria-hidden style={[StyleSheet.absoluteFill, fade]}>
        <Scrim onPress={dismiss} style={styles.scrim} />
      </Animated.View>
      <Animated.View
        ref={card}
        {...(!hasWindow && { role: "dialog", "aria-modal": true, "aria-labelledby": titleId })}
        accessibilityViewIsModal
        {...LIVE_PART}
        style={[styles.card, { backgroundColor: colors.surfaceContainerHigh }, grow]}
      >
        <DialogCard {...content} titleId={titleId} visible={visible} onAction={lock.run} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 200,
    alignItems: "center",
    justifyContent: "center",
  },
  scrim: { flex: 1, backgroundColor: "rgba(0,0,0,0.4)" },
  card: {
    width: "80%",
    maxWidth: 340,
    maxHeight: "90%",
    borderRadius: 28,
    paddingHorizontal: 24,
    paddingTop: 24,
    paddingBottom: 20,
  },
});
