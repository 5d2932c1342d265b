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
import { hapticTargetDotAlign } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { isOnTarget, stripOffset } from "./stripGeometry";

const SIZE = 40;
const ENTER = { damping: 14, stiffness: 200 };
const HALO_OPACITY = 0.4;
const HALO_DELAY_MS = 60;
const HALO_MS = 160;
const LEAVE = { duration: 140 };
const HAPTIC_SPACING_MS = 700;

export interface StripTargetLook {
  iconName: GlyphName;
  /** Takes the glyph's place. */
  avatarUri?: string;
  background: string;
  foreground: string;
  opacity?: number;
}

interface Props {
  heading: SharedValue<number>;
  bearing: SharedValue<number>;
  look: StripTargetLook;
}

/** The target's chip at its bearing, felt and lit when the phone points at it. */
export function StripTarget({ heading, bearing, look }: Props) {
  const { primary } = useM3Colors();
  const isOn = useSharedValue(false);
  const activeProgress = useSharedValue(0);
  const haloOpacity = useSharedValue(0);
  const feltAtMs = useSharedValue(0);
  useAnimatedReaction(
    () => isOnTarget(isOn.get(), heading.get(), bearing.get()),
    (now, before) => {
      if (now === before) return;
      isOn.set(now);
      if (before === null) return;
      activeProgress.set(now ? withSpring(1, ENTER) : withTiming(0, LEAVE));
      haloOpacity.set(
        now
          ? withDelay(HALO_DELAY_MS, withTiming(HALO_OPACITY, { duration: HALO_MS }))
          : withTiming(0, LEAVE),
      );
      if (!now || Date.now() - feltAtMs.get() < HAPTIC_SPACING_MS) return;
      feltAtMs.set(Date.now());
      scheduleOnRN(hapticTargetDotAlign);
    },
  );
  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: stripOffset(heading.get(), bearing.get()) }],
  }));
  return (
    <Animated.View style={[styles.target, { opacity: look.opacity ?? 1 }, place]}>
      <PinChip
        activeProgress={activeProgress}
        haloOpacity={haloOpacity}
        containerSize={SIZE}
        chipSize={28}
        iconSize={14}
        iconName={look.iconName}
        avatarUri={look.avatarUri}
        chipBg={look.background}
        iconFg={look.foreground}
        haloColor={primary}
        activeScale={1}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  target: { position: "absolute", top: 0, left: "50%", marginLeft: -SIZE / 2 },
});
