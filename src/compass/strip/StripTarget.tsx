/*
 * Places a chip on the compass strip and lights it while the heading is close to the bearing.
 * `heading` and `bearing` are shared values read inside worklets, so the chip moves without a
 * React render. A reaction turns them into one on/off state, and changes of that state start the
 * animations that `PinChip` draws from `activeProgress` and `haloOpacity`. Distances and
 * thresholds come from `stripGeometry`.
 */
import { StyleSheet } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSpring,
  withTiming,
} from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { PinChip } from "@/compass/pins/PinChip";
import { LAST_KNOWN_OPACITY } from "@/location/freshness/freshness";
import { hapticTargetDotAlign } from "@/theme/haptics";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { isOnTarget, stripOffset } from "./stripGeometry";

const TARGET_CONTAINER_SIZE = 40;
const TARGET_ENTER_SPRING = { damping: 14, stiffness: 200 };
const TARGET_HALO_OPACITY = 0.4;
const TARGET_HALO_STAGGER_MS = 60;
const TARGET_HALO_FADE_MS = 160;
const TARGET_EXIT_MS = 140;
const TARGET_HAPTIC_COOLDOWN_MS = 700;

interface Props {
  heading: SharedValue<number>;
  bearing: SharedValue<number>;
  iconName: GlyphName;
  /** Photo that covers the glyph once it has loaded. */
  avatarUri?: string | undefined;
  chipBg: string;
  chipFg: string;
  haloColor: string;
  dimmed: boolean;
}

/** The target's chip at its bearing; it lights up with a haptic when the phone points at it. */
export function StripTarget(props: Props) {
  const { heading, bearing, iconName, avatarUri, chipBg, chipFg, haloColor, dimmed } = props;
  // Fed back into `isOnTarget`, because the limit depends on the state before: at 6° away a lit
  // chip stays lit and an unlit one stays unlit.
  const isNearTarget = useSharedValue(false);
  const activeProgress = useSharedValue(0);
  const haloOpacity = useSharedValue(0);
  const lastHapticAt = useSharedValue(0);
  useAnimatedReaction(
    () => isOnTarget(isNearTarget.get(), heading.get(), bearing.get()),
    (now, before) => {
      if (now === before) return;
      isNearTarget.set(now);
      if (before === null) return;
      activeProgress.set(
        now ? withSpring(1, TARGET_ENTER_SPRING) : withTiming(0, { duration: TARGET_EXIT_MS }),
      );
      haloOpacity.set(
        now
          ? withDelay(
              TARGET_HALO_STAGGER_MS,
              withTiming(TARGET_HALO_OPACITY, { duration: TARGET_HALO_FADE_MS }),
            )
          : withTiming(0, { duration: TARGET_EXIT_MS }),
      );
      // Only the haptic has a cooldown. Leaving and coming back within 700 ms replays the
      // animation silently. The haptic goes through `scheduleOnRN` because the reaction runs on
      // the UI thread.
      if (!now || Date.now() - lastHapticAt.get() < TARGET_HAPTIC_COOLDOWN_MS) return;
      lastHapticAt.set(Date.now());
      scheduleOnRN(hapticTargetDotAlign);
    },
  );
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: stripOffset(heading.get(), bearing.get()) }],
  }));
  return (
    <Animated.View style={[styles.target, dimmed && styles.dimmed, place]}>
      <PinChip
        activeProgress={activeProgress}
        haloOpacity={haloOpacity}
        containerSize={TARGET_CONTAINER_SIZE}
        chipSize={28}
        iconSize={14}
        iconName={iconName}
        avatarUri={avatarUri}
        chipBg={chipBg}
        iconFg={chipFg}
        haloColor={haloColor}
        activeScale={1}
      />
    </Animated.View>
  );
}

/**
 * The negative margin of half the container, 20 px, centres the chip on the strip's middle, so an
 * offset of 0 means straight ahead.
 */
const styles = StyleSheet.create({
  dimmed: { opacity: LAST_KNOWN_OPACITY },
  target: { position: "absolute", top: 0, left: "50%", marginLeft: -TARGET_CONTAINER_SIZE / 2 },
});
