import { StyleSheet } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { M3Arrow } from "@/ui/icons/M3Arrow";
import { LeftToRight } from "@/ui/text/LeftToRight";

const FOCUS_ARROW_SIZE = 12;
const GAP = 4;
const FADE = { duration: 150 };

interface Props {
  /** The arrow's centre, from the left edge of the cards; NaN hides it. */
  x: SharedValue<number>;
  visible: boolean;
  color: string;
}

/** Points down at the focused hour of the card below it. */
export function FocusArrow({ x, visible, color }: Props) {
  // While it fades out, the arrow stays in its place.
  const lastX = useSharedValue(0);
  useAnimatedReaction(
    () => x.get(),
    (now) => {
      if (!Number.isNaN(now)) lastX.set(now);
    },
  );
  const placed = useAnimatedStyle(() => ({
    opacity: withTiming(visible && !Number.isNaN(x.get()) ? 1 : 0, FADE),
    transform: [{ translateX: lastX.get() - FOCUS_ARROW_SIZE / 2 }, { rotate: "180deg" }],
  }));
  return (
    <LeftToRight aria-hidden style={styles.strip}>
      <Animated.View style={[styles.arrow, placed]}>
        <M3Arrow size={FOCUS_ARROW_SIZE} color={color} />
      </Animated.View>
    </LeftToRight>
  );
}

const styles = StyleSheet.create({
  strip: { height: 0, pointerEvents: "none" },
  arrow: { position: "absolute", left: 0, bottom: GAP },
});
