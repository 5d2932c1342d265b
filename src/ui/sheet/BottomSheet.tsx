/*
 * Shows content in a panel that springs up from the bottom of a modal window and can be closed by
 * the scrim, a drag or the system. The `visible` prop drives a phase that goes from hidden to open
 * to closing and back, and an effect on the phase starts the matching animation. `translateY` is
 * shared by the animations, the drag and the dimming of the backdrop. `onClose` comes last, once
 * the slide-out has finished and the phase is hidden again.
 */
import {
  type ComponentRef,
  Fragment,
  type ReactNode,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from "react";
import {
  Keyboard,
  Modal,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from "react-native";
import { GestureDetector, GestureHandlerRootView } from "react-native-gesture-handler";
import Animated, {
  Easing,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { scheduleOnRN } from "react-native-worklets";
import { useLatest } from "@/lib/useLatest";
import { ignoreSecondTap } from "@/platform/doubleTap";
import { isKeyboardOpen, KeyboardScrollView, KeyboardTracking } from "@/platform/keyboard";
import { useM3Colors } from "@/theme/ThemeContext";
import { Scrim } from "@/ui/dialog/Scrim";
import { useModalFocus } from "@/ui/dialog/useModalFocus";
import { BottomFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { SheetLockContext } from "./SheetGestureArea";
import { SheetHandle } from "./SheetHandle";
import { SheetScrollContext, useSheetScroll } from "./ShownInSheet";
import { OPEN_SPRING_CONFIG, useSheetDrag } from "./useSheetDrag";
import { useSheetLock } from "./useSheetLock";

/**
 * Leaving uses a fixed duration, in milliseconds, instead of a spring, so it ends exactly at the
 * window height.
 */
const SLIDE_OUT = { duration: 250, easing: Easing.inOut(Easing.quad) };
/**
 * Space kept free between the top safe area and the tallest possible sheet.
 */
const TOP_GAP = 24;
/** The panel extends below the window, for the overshoot of the opening spring. */
const OVERSHOOT = 40;
/** The scroll view begins this far above its content, to hold the touch targets at its top. */
const TOUCH_MARGIN = 6;
/** Maximum width, for tablets and desktop browsers. */
const MAX_WIDTH = 640;

interface Props {
  /**
   * Setting it to false while the sheet is open also slides it out, and `onClose` is called then
   * too.
   */
  visible: boolean;
  /** Called after the sheet has slid out; the owner then sets `visible` to false. */
  onClose: () => void;
  children?: ReactNode;
  accessibilityLabel?: string;
}

/** Modal bottom sheet. Its content is mounted only while it is shown, and anew for each opening. */
export function BottomSheet(props: Props) {
  // Screens have several sheets: one that was never opened has no gestures and no animated styles.
  const [wasOpened, setWasOpened] = useState(props.visible);
  // Setting state during render makes React render again before anything is drawn; the check on
  // `wasOpened` stops the repetition. It never returns to false, so SheetWindow stays mounted when
  // `visible` turns false and can play its slide-out.
  if (props.visible && !wasOpened) setWasOpened(true);
  return wasOpened && <SheetWindow {...props} />;
}

/**
 * Keeps its own phase because the window must outlive `visible` by the length of the closing
 * animation.
 */
function SheetWindow({ visible, onClose, children, accessibilityLabel }: Props) {
  const colors = useM3Colors();
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const [phase, setPhase] = useState<"hidden" | "open" | "closing">("hidden");
  const [wasVisible, setWasVisible] = useState(false);
  // Counts openings and serves as the key of the content. A sheet reopened during its slide-out
  // never passes through "hidden", so without the new key the old content would keep its state.
  const [opening, setOpening] = useState(0);
  // Compares the prop with its last value during render, so that the phase follows without a frame
  // in between. After a normal close the phase is already "hidden" when the owner sets `visible`
  // to false, and it stays so.
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) {
      setPhase("open");
      setOpening(opening + 1);
    } else if (phase === "open") setPhase("closing");
  }

  // Distance of the panel from its resting place: 0 is fully raised, the window height is out of
  // view.
  const translateY = useSharedValue(height);
  const isClosing = useSharedValue(false);
  const { scrollY, onScroll } = useScrollEdgeFade();
  const viewportH = useSharedValue(0);
  const contentH = useSharedValue(0);
  // Content still hidden below the viewport, for the bottom fade. A content height of 900, a
  // viewport of 600 and an offset of 250 leave 50; the limit of 0 covers content shorter than the
  // viewport.
  const remaining = useDerivedValue(() =>
    Math.max(0, contentH.get() - viewportH.get() - scrollY.get()),
  );
  // The content gets `sheetLock` through context; the other two hold back the drag and the
  // scrolling.
  const { sheetLock, gestureLocked, isScrollBlocked } = useSheetLock();

  const panel = useRef<ComponentRef<typeof View>>(null);
  const { frame, list, scrollDownTo } = useSheetScroll(scrollY);
  // True from the moment the native window is shown until a slide-out has finished. It decides
  // whether `enterPhase` may start the spring itself or must leave that to `onShow`.
  const isWindowUp = useRef(false);
  const rise = () => translateY.set(withSpring(0, OPEN_SPRING_CONFIG));
  // Acts only on an open sheet, so repeated calls can't restart the slide-out or bring a hidden
  // sheet into the closing phase.
  const close = () => setPhase((now) => (now === "open" ? "closing" : now));

  /** Closes the sheet, or only the keyboard if it is open. */
  function dismiss() {
    if (!isKeyboardOpen()) return close();
    Keyboard.dismiss();
    ignoreSecondTap();
    // A drag has set it to close the sheet. If it stayed set, the sheet could never be dragged again.
    isClosing.set(false);
    // The drag may have left the panel partly lowered, so it returns to its resting place.
    rise();
  }

  // `finish` runs after the animation, when the owner may have rendered again with another
  // callback.
  const latestOnClose = useLatest(onClose);
  // Reads the current height without depending on it, so that a rotation or resize doesn't run the
  // phase change again.
  const enterPhase = useEffectEvent(() => {
    isClosing.set(phase !== "open");
    if (phase === "open") {
      // Each opening starts below the window with the scroll offset at zero. Setting the position
      // directly also cancels a slide-out that is still running.
      translateY.set(height);
      scrollY.set(0);
      if (isWindowUp.current) rise();
    }
    if (phase === "closing") {
      const finish = () => {
        // The owner may have reopened the sheet meanwhile.
        if (!isClosing.get()) return;
        // The modal is about to unmount, so the next opening has to wait for `onShow` again.
        isWindowUp.current = false;
        setPhase("hidden");
        latestOnClose.current();
      };
      translateY.set(
        withTiming(height, SLIDE_OUT, (finished) => {
          // The callback runs on the UI thread, while state and `onClose` belong to the JavaScript
          // thread. `finished` is false if a new movement interrupted this one, and then the sheet
          // must not be hidden.
          if (finished) scheduleOnRN(finish);
        }),
      );
    }
  });
  // A layout effect, so that the start position is set before the newly opened panel is painted.
  useLayoutEffect(() => enterPhase(), [phase]);

  const isOpen = phase === "open";
  useModalFocus(panel, isOpen, close, accessibilityLabel);
  // Closing by drag goes through `dismiss`, so with the keyboard open it lowers the keyboard and
  // the sheet stays.
  const drag = useSheetDrag({
    panel,
    isOpen,
    translateY,
    scrollY,
    gestureLocked,
    isClosing,
    close: dismiss,
  });
  // The backdrop follows the panel: in a window 800 high, a panel lowered by 200 gives an opacity
  // of 0.75.
  const dimmed = useAnimatedStyle(() => ({ opacity: 1 - translateY.get() / height }));
  const shifted = useAnimatedStyle(() => ({ transform: [{ translateY: translateY.get() }] }));

  // Must come after all hooks, whose order has to stay the same in each render. Returning null
  // unmounts the content.
  if (phase === "hidden") return null;
  const color = colors.surfaceContainerHigh;
  // `onRequestClose` uses `close`, so a system request closes the sheet even with the keyboard
  // open. Height and bottom padding include OVERSHOOT, which lies below the window: with a height
  // of 800 and a top inset of 50, `maxHeight` is 766, of which 726 can be seen. During the
  // slide-out the window takes no touches.
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={accessibilityLabel}
      onRequestClose={close}
      onShow={() => {
        // Set before the spring starts, which waits for this event so that the rise isn't spent
        // before the window is visible.
        isWindowUp.current = true;
        rise();
      }}
    >
      <KeyboardTracking>
        <GestureHandlerRootView style={[styles.window, !isOpen && styles.untouchable]}>
          <Animated.View aria-hidden style={[StyleSheet.absoluteFill, dimmed]}>
            <Scrim onPress={dismiss} style={styles.scrim} />
          </Animated.View>
          <GestureDetector gesture={drag}>
            <Animated.View
              ref={panel}
              accessibilityViewIsModal
              style={[
                styles.panel,
                {
                  maxHeight: height - insets.top - TOP_GAP + OVERSHOOT,
                  paddingBottom: Math.max(40, insets.bottom + 16) + OVERSHOOT,
                  backgroundColor: color,
                },
                shifted,
              ]}
            >
              <SheetHandle />
              <View ref={frame} style={styles.body}>
                <KeyboardScrollView
                  ref={list}
                  bounces={false}
                  overScrollMode="never"
                  showsVerticalScrollIndicator={false}
                  keyboardShouldPersistTaps="handled"
                  bottomOffset={16}
                  scrollEnabled={!isScrollBlocked}
                  scrollEventThrottle={16}
                  contentContainerStyle={styles.content}
                  onScroll={onScroll}
                  onLayout={(event) => viewportH.set(event.nativeEvent.layout.height)}
                  onContentSizeChange={(_, contentHeight) => contentH.set(contentHeight)}
                >
                  <SheetScrollContext value={scrollDownTo}>
                    <SheetLockContext value={sheetLock}>
                      <Fragment key={opening}>{children}</Fragment>
                    </SheetLockContext>
                  </SheetScrollContext>
                </KeyboardScrollView>
                <TopFade scrollY={scrollY} color={color} />
                <BottomFade remaining={remaining} color={color} />
              </View>
            </Animated.View>
          </GestureDetector>
        </GestureHandlerRootView>
      </KeyboardTracking>
    </Modal>
  );
}

/**
 * Two pairs of values cancel out: the panel's negative margin hides its extra height, and the
 * body's negative margin is made up by the padding of the content. `flexShrink` lets the body give
 * way at the maximum height, so that the list scrolls instead of overflowing.
 */
const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: "flex-end" },
  untouchable: { pointerEvents: "none" },
  scrim: {
    flex: 1,
    backgroundColor: "rgba(0,0,0,0.4)",
    // In browsers, one finger moves an enlarged page, but two don't enlarge it.
    touchAction: "pan-x pan-y",
  } as ViewStyle,
  panel: {
    width: "100%",
    marginBottom: -OVERSHOOT,
    maxWidth: MAX_WIDTH,
    alignSelf: "center",
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    paddingHorizontal: 24,
    overflow: "hidden",
  },
  body: { flexShrink: 1, marginTop: -TOUCH_MARGIN },
  content: { paddingTop: TOUCH_MARGIN },
});
