/*
 * Puts one text at an angle on the ring and turns it by the shared `upright` style, which cancels
 * the ring's rotation. A reaction compares the label's angle with the heading and the locked
 * bearing, and starts a fade when the result flips. Both movements run through shared values, so
 * neither a turn of the phone nor a fade renders the component again.
 */
import { StyleSheet } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from "react-native-reanimated";
import { isUnderLockArc } from "@/compass/lock/lockArc";
import { Fonts } from "@/theme/fonts";
import type { M3Colors } from "@/theme/types";
import { OWN_LAYER } from "@/ui/surface/ownLayer";
import { Text } from "@/ui/text/Text";
import { useDial } from "./DialContext";
import { polar } from "./geometry";
import { northColor } from "./northColor";

const LABEL_BOX_SIZE = 36;
const LABEL_RADIUS = 168;
const FADE_MS = 150;

interface Props {
  label: string;
  isNorth?: boolean;
  angle: number;
  colors: M3Colors;
  fontSize?: number;
  lineHeight?: number;
  fontFamily?: string;
  color?: string;
  radius?: number;
  /** With it the label fades out under the arc of the locked bearing. */
  lockedBearing?: SharedValue<number | null>;
}

/** A text on the dial's ring that stays upright. */
export function CardinalLabel({
  label,
  isNorth = false,
  angle,
  colors,
  fontSize = 22,
  lineHeight = 28,
  fontFamily = Fonts.bold,
  color,
  radius = LABEL_RADIUS,
  lockedBearing,
}: Props) {
  const ownColor = isNorth ? northColor(colors) : colors.onSurface;
  const { heading, declinationOffset, upright } = useDial();
  const opacity = useSharedValue(1);
  // Without `lockedBearing` the result stays false. The first run has null as `before`, so it
  // animates from 1 to 1, which shows nothing.
  useAnimatedReaction(
    () =>
      lockedBearing !== undefined &&
      isUnderLockArc(angle, heading.get() + declinationOffset.get(), lockedBearing.get()),
    (isUnder, before) => {
      if (isUnder !== before) opacity.set(withTiming(isUnder ? 0 : 1, { duration: FADE_MS }));
    },
  );
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  // The point is the middle of the box, so half the box is taken off both coordinates. Angle 90 at
  // radius 168 gives x 372 and y 204, so left is 354 and top 186.
  const { x, y } = polar(angle, radius);
  return (
    <Animated.View
      aria-hidden
      style={[
        styles.box,
        OWN_LAYER,
        { left: x - LABEL_BOX_SIZE / 2, top: y - LABEL_BOX_SIZE / 2 },
        upright,
        fade,
      ]}
    >
      <Text
        allowFontScaling={false}
        selectable={false}
        style={{ fontFamily, fontSize, lineHeight, color: color ?? ownColor }}
      >
        {label}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  box: {
    position: "absolute",
    width: LABEL_BOX_SIZE,
    height: LABEL_BOX_SIZE,
    alignItems: "center",
    justifyContent: "center",
  },
});
