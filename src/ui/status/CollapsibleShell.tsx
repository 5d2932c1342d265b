/*
 * Puts a banner, a divider and a chevron button in a row that follows the finger upwards. A touch
 * is first only watched; once `isBannerSwipe` accepts its movement, the pan gesture is activated
 * and `offset` moves and fades the row. The release either collapses the banner or springs it
 * back. Gesture callbacks run as worklets, so they reach ordinary functions through
 * `scheduleOnRN`.
 */
import type { ReactNode } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { GestureDetector, GestureStateManager, usePanGesture } from "react-native-gesture-handler";
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { useT } from "@/i18n";
import { swallowClick } from "@/platform/drag";
import { hapticTabSwitch } from "@/theme/haptics";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { releaseSpeed } from "@/ui/sheet/usePull";
import { isBannerSwipe, SWIPE_COLLAPSE_DY, swipeCollapses } from "./bannerCollapse";

interface Props {
  color: string;
  style: StyleProp<ViewStyle>;
  onCollapse: () => void;
  children: ReactNode;
}

/** Banner frame that collapses by its chevron or a swipe up. */
export function CollapsibleShell({ color, style, onCollapse, children }: Props) {
  const t = useT();
  const offset = useSharedValue(0);
  const startX = useSharedValue(0);
  const startY = useSharedValue(0);
  const movedAtMs = useSharedValue(0);

  // Shared by the chevron, which calls it directly, and the swipe, which has to schedule it.
  const collapse = () => {
    hapticTabSwitch();
    onCollapse();
  };
  // With manual activation the gesture doesn't take over by itself, which leaves taps to the
  // banner and the chevron.
  const swipe = usePanGesture({
    manualActivation: true,
    onTouchesDown: ({ allTouches: [touch] }) => {
      startX.set(touch?.absoluteX ?? 0);
      startY.set(touch?.absoluteY ?? 0);
    },
    onTouchesMove: ({ allTouches: [touch], handlerTag }) => {
      if (!touch) return;
      const isSwipe = isBannerSwipe(touch.absoluteX - startX.get(), touch.absoluteY - startY.get());
      if (isSwipe) GestureStateManager.activate(handlerTag);
    },
    onUpdate: ({ translationY }) => {
      movedAtMs.set(Date.now());
      // Only upward movement counts: a finger 30 px below its start gives 0, one 30 px above gives
      // -30.
      offset.set(Math.min(0, translationY));
    },
    onDeactivate: ({ translationY, velocityY, canceled }) => {
      scheduleOnRN(swallowClick);
      // A finger that rested for more than 100 ms counts as still, so a slow pull followed by a
      // pause is judged by its distance alone. If no update came, `movedAtMs` is an old time or 0
      // and the speed is 0 too.
      const speedY = releaseSpeed(velocityY, movedAtMs.get());
      // After a collapse the offset stays where the finger left it, so the row doesn't slide back
      // while `onCollapse` takes effect.
      if (!canceled && swipeCollapses(translationY, speedY)) scheduleOnRN(collapse);
      else offset.set(withSpring(0));
    },
  });
  // At an offset of minus one `SWIPE_COLLAPSE_DY` the opacity is 1 - 1/4 = 0.75.
  const lifted = useAnimatedStyle(() => ({
    opacity: 1 + offset.get() / (4 * SWIPE_COLLAPSE_DY),
    transform: [{ translateY: offset.get() }],
  }));

  return (
    <GestureDetector gesture={swipe}>
      <Animated.View style={[styles.shell, style, lifted]}>
        <View style={styles.banner}>{children}</View>
        <View style={[styles.divider, { backgroundColor: color }]} />
        <PlatformPressable
          accessibilityLabel={t("a11y.statusBanner.collapse")}
          onPress={collapse}
          hitSlop={6}
          style={styles.chevron}
        >
          <FaIcon name="chevron-up" size={14} color={color} />
        </PlatformPressable>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  shell: { flexDirection: "row", alignItems: "stretch", overflow: "hidden" },
  banner: { flex: 1 },
  divider: { width: StyleSheet.hairlineWidth, marginVertical: 12, opacity: 0.3 },
  chevron: { paddingHorizontal: 12, justifyContent: "center" },
});
