/*
 * Shows a compass warning with a fade and keeps it up for at least three seconds. `useLinger`
 * stretches the visible time, while the component remembers the content from when the warning was
 * last active. A short disturbance therefore neither flickers nor swaps its text while it lingers.
 */
import { type ComponentProps, useEffect, useRef, useState } from "react";
import { View } from "react-native";
import Animated, { Easing, FadeIn, FadeOut } from "react-native-reanimated";
import { StatusBanner } from "@/ui/status/StatusBanner";
import { LIVE_VIEW } from "@/ui/text/liveRegion";

const INTERFERENCE_BANNER_MIN_VISIBLE_MS = 3000;
/** `Easing.out(Easing.cubic)` as a bezier, which also works in browsers. */
const EASE_OUT = Easing.bezier(1 / 3, 1, 2 / 3, 1);
const ENTERING = FadeIn.duration(200).easing(EASE_OUT);
const EXITING = FadeOut.duration(300).easing(EASE_OUT);

type Content = Pick<
  ComponentProps<typeof StatusBanner>,
  "message" | "accessibilityLabel" | "onPress"
>;

/** A warning that stays long enough to be read. */
export function InterferenceBanner({ visible, ...content }: Content & { visible: boolean }) {
  const isShown = useLinger(visible);
  const [last, setLast] = useState(content);
  // Compares fields, because `content` is a new object in every render. Setting state during
  // rendering makes React render again before anything is drawn, so an outdated message isn't
  // seen.
  if (visible && (last.message !== content.message || last.onPress !== content.onPress)) {
    setLast(content);
  }
  return (
    <View {...LIVE_VIEW}>
      {isShown && (
        <Animated.View entering={ENTERING} exiting={EXITING}>
          <StatusBanner severity="warning" isLive {...last} />
        </Animated.View>
      )}
    </View>
  );
}

/** Turns on at once and off after a minimum time. */
function useLinger(isOn: boolean): boolean {
  const [isShown, setShown] = useState(isOn);
  const shownAtMs = useRef(-Infinity);
  if (isOn && !isShown) setShown(true);
  useEffect(() => {
    if (isShown) shownAtMs.current = performance.now();
  }, [isShown]);
  useEffect(() => {
    if (isOn || !isShown) return;
    // Counted from the first appearance: a warning that ends after 1200 ms stays for another 1800
    // ms, and one that ends after 5000 ms goes at once.
    const leftMs = shownAtMs.current + INTERFERENCE_BANNER_MIN_VISIBLE_MS - performance.now();
    const timer = setTimeout(() => setShown(false), Math.max(0, leftMs));
    // If the warning returns in time, this cancels the pending hide.
    return () => clearTimeout(timer);
  }, [isOn, isShown]);
  return isShown;
}
