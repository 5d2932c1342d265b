/*
 * Draws the arrow twice, the second in north's color on top of the first, and fades only the upper
 * one by the progress toward north. Apart from that, a reaction watches for the cardinal points
 * and drives the scale of both arrows together.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from "react-native-reanimated";
import { M3Arrow } from "@/ui/icons/M3Arrow";
import { isOnCardinal } from "./headingZones";
import { NORTH_RED } from "./northColor";
import { useNearNorthProgress } from "./useNearNorthProgress";

const POP_SCALE = 1.25;
/**
 * Far below critical damping, which would be about 23 here, so the caret overshoots its larger
 * size before it settles.
 */
const POP = { damping: 5, stiffness: 220, mass: 0.6 };
const RELAX_MS = 120;

interface Props {
  heading: SharedValue<number>;
  declinationOffset?: SharedValue<number> | undefined;
  color: string;
  size?: number;
  /** Fill near north. */
  northColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** The caret below the lubber line; it is larger while the heading rests on north, east, south or west. */
export function CompassCaret({
  heading,
  declinationOffset,
  color,
  size = 16,
  northColor = NORTH_RED,
  style,
}: Props) {
  const north = useNearNorthProgress(heading, declinationOffset);
  // The last result, which sets the next limit: 4° from east keeps the caret large but doesn't
  // make it so.
  const isOn = useSharedValue(false);
  const scale = useSharedValue(1);
  useAnimatedReaction(
    () => isOnCardinal(isOn.get(), heading.get() + (declinationOffset?.get() ?? 0)),
    (now, before) => {
      if (now === before) return;
      isOn.set(now);
      // The first run has nothing to animate from, so a caret that mounts on a cardinal point is
      // large at once.
      if (before === null) scale.set(now ? POP_SCALE : 1);
      else scale.set(now ? withSpring(POP_SCALE, POP) : withTiming(1, { duration: RELAX_MS }));
    },
  );
  const pop = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const fade = useAnimatedStyle(() => ({ opacity: north.get() }));
  return (
    <Animated.View style={[style, pop]}>
      <M3Arrow size={size} color={color} />
      <Animated.View style={[StyleSheet.absoluteFill, fade]}>
        <M3Arrow size={size} color={northColor} />
      </Animated.View>
    </Animated.View>
  );
}
