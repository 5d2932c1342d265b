/*
 * Draws a filled circle centred in its parent, sized as a share of the arrow.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from "react-native";
import Animated, { type AnimatedStyle } from "react-native-reanimated";

const SHARE_OF_ARROW = 0.18;

interface Props {
  arrowSize: number;
  color: string;
  style?: StyleProp<AnimatedStyle<ViewStyle>>;
}

/** Replaces the arrow near the target, where no direction is certain. */
export function AimDot({ arrowSize, color, style }: Props) {
  const size = arrowSize * SHARE_OF_ARROW;
  // The top left corner sits at 50%, and the negative margin pulls the circle back by its radius.
  // An arrow of 240 px gives a dot of 43.2 px and a margin of -21.6 px.
  const circle = {
    width: size,
    height: size,
    margin: -size / 2,
    borderRadius: size / 2,
    backgroundColor: color,
  };
  return <Animated.View style={[styles.dot, circle, style]} />;
}

const styles = StyleSheet.create({
  dot: { position: "absolute", top: "50%", left: "50%", pointerEvents: "none" },
});
