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
import { lockArcPath, MIN_ARC_DEG } from "./lockArc";
import { offCourseDeg } from "./readout";

const AnimatedPath = Animated.createAnimatedComponent(Path);

const ARC_THICKNESS = 8;
const TICK = { top: CENTER - 154, height: 12, width: 4 };
const ENTER = { stiffness: 180, damping: 18 };
const LEAVE = { duration: 200 };

/** From the locked bearing to where the phone points: how far to turn back. */
export function LockArc() {
  const { secondary } = useM3Colors();
  const { heading, lockedBearing } = useDial();
  /** It outlives the lock, so that the arc fades where it was. */
  const drawnDeg = useSharedValue(0);
  const entry = useSharedValue(0);
  useAnimatedReaction(
    () => lockedBearing.get(),
    (lockedDeg, before) => {
      if (lockedDeg === null) {
        entry.set(withTiming(0, LEAVE));
        return;
      }
      drawnDeg.set(lockedDeg);
      if (before === null) entry.set(withSpring(1, ENTER));
    },
  );
  const offDeg = useDerivedValue(() => offCourseDeg(heading.get(), drawnDeg.get()));
  const opacity = useDerivedValue(() => Math.min(1, entry.get()));

  const arc = useAnimatedProps(() => {
    const isSeen = Math.abs(offDeg.get()) >= MIN_ARC_DEG && entry.get() > 0;
    return {
      d: isSeen ? lockArcPath(offDeg.get()) : "M0 0",
      strokeWidth: ARC_THICKNESS * Math.max(0, entry.get()),
      opacity: isSeen ? opacity.get() : 0,
    };
  });
  const lockTick = useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ rotate: `${-offDeg.get()}deg` }],
  }));
  const headingTick = useAnimatedStyle(() => ({
    opacity: Math.abs(offDeg.get()) < MIN_ARC_DEG ? 0 : opacity.get(),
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

const styles = StyleSheet.create({
  tick: { position: "absolute", left: CENTER - TICK.width / 2, borderRadius: 2, ...TICK },
});
