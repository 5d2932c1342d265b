/*
 * Draws the arc with a tick at each end, one at the locked bearing and one at the top of the dial.
 * A reaction to the lock remembers its bearing and drives `entry` between 0 and 1; the arc's
 * shape, width and opacity and both ticks are derived from that and the heading.
 */
import { StyleSheet, View } from "react-native";
import Animated, {
  useAnimatedProps,
  useAnimatedReaction,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withSpring,
  withTiming,
} from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { useDial } from "@/compass/dial/DialContext";
import { CANVAS_SIZE, CENTER } from "@/compass/dial/geometry";
import { useM3Colors } from "@/theme/ThemeContext";
import { BEARING_ARC_MIN_VISIBLE_DEG, BEARING_ARC_THICKNESS, lockArcPath } from "./lockArc";
import { offCourseDeg } from "./readout";

const AnimatedPath = Animated.createAnimatedComponent(Path);

const BEARING_ARC_TICK_INNER_R = 142;
const BEARING_ARC_TICK_OUTER_R = 154;
const BEARING_ARC_TICK_STROKE = 4;
const ARC_ENTRY_SPRING = { stiffness: 180, damping: 18 };
const ARC_EXIT_DURATION_MS = 200;

/** The arc from the locked bearing to the heading. */
export function LockArc() {
  const { secondary } = useM3Colors();
  const { heading, declinationOffset, lockedBearing } = useDial();
  /** Bearing of the drawn arc; kept after the release, while the arc fades out. */
  const drawnDeg = useSharedValue(0);
  // 0 is hidden and 1 fully shown. The spring overshoots 1 for a moment, which widens the stroke.
  const entry = useSharedValue(0);
  useAnimatedReaction(
    () => lockedBearing.get(),
    (lockedDeg, before) => {
      // `drawnDeg` keeps its value here; otherwise the arc would jump while it fades.
      if (lockedDeg === null) {
        entry.set(withTiming(0, { duration: ARC_EXIT_DURATION_MS }));
        return;
      }
      drawnDeg.set(lockedDeg);
      // A lock that moves straight to another bearing doesn't replay the entry. In the first run
      // `before` is null too, so a lock that already exists springs in.
      if (before === null) entry.set(withSpring(1, ARC_ENTRY_SPRING));
    },
  );
  const offDeg = useDerivedValue(() =>
    offCourseDeg(heading.get() + declinationOffset.get(), drawnDeg.get()),
  );
  // Capped because of the spring's overshoot.
  const opacity = useDerivedValue(() => Math.min(1, entry.get()));

  const arc = useAnimatedProps(() => {
    // Below the limit the path is a bare move, which draws nothing.
    const isSeen = Math.abs(offDeg.get()) >= BEARING_ARC_MIN_VISIBLE_DEG && entry.get() > 0;
    return {
      d: isSeen ? lockArcPath(offDeg.get()) : "M0 0",
      strokeWidth: BEARING_ARC_THICKNESS * Math.max(0, entry.get()),
      opacity: isSeen ? opacity.get() : 0,
    };
  });
  // The wrapper is turned, not the tick, so the tick travels round the dial's centre. With a
  // heading 30° right of the lock, it stands 30° left of the top.
  const lockTick = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ rotate: `${-offDeg.get()}deg` }],
  }));
  // On course both ticks would coincide, so only the one of the lock stays.
  const headingTick = useAnimatedStyle(() => ({
    opacity: Math.abs(offDeg.get()) < BEARING_ARC_MIN_VISIBLE_DEG ? 0 : opacity.get(),
  }));
  const tick = [styles.tick, { backgroundColor: secondary }];
  return (
    <>
      <View style={StyleSheet.absoluteFill}>
        <Svg width={CANVAS_SIZE} height={CANVAS_SIZE}>
          <AnimatedPath d="M0 0" fill="none" stroke={secondary} animatedProps={arc} />
        </Svg>
      </View>
      <Animated.View style={[StyleSheet.absoluteFill, lockTick]}>
        <Animated.View style={tick} />
      </Animated.View>
      <Animated.View style={[tick, headingTick]} />
    </>
  );
}

/**
 * Reaches from radius 142 to 154, which is 2 beyond the arc on either side.
 */
const styles = StyleSheet.create({
  tick: {
    position: "absolute",
    left: CENTER - BEARING_ARC_TICK_STROKE / 2,
    top: CENTER - BEARING_ARC_TICK_OUTER_R,
    width: BEARING_ARC_TICK_STROKE,
    height: BEARING_ARC_TICK_OUTER_R - BEARING_ARC_TICK_INNER_R,
    borderRadius: BEARING_ARC_TICK_STROKE / 2,
  },
});
