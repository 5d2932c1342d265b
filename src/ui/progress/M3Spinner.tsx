/*
 * Draws an endless spinner: an arc that grows and shrinks, and a fainter track in the rest of the
 * circle. Three shared values drive it: `turn` rotates the whole drawing, `sweep` runs from 0 to 2
 * through growth and shrinking, and `anchor` is the place on the circle from which `spinnerArc`
 * derives both strokes. After each sweep a reaction moves the anchor on, so that the arc continues
 * where it stopped.
 */
import { useEffect } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  Easing,
  ReduceMotion,
  useAnimatedProps,
  useAnimatedReaction,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from "react-native-reanimated";
import Svg, { Circle } from "react-native-svg";
import { useM3Colors } from "@/theme/ThemeContext";
import { nextAnchor, spinnerArc } from "./spinnerArc";

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

/** Also animated with reduced motion: a still spinner would look stuck. */
const reduceMotion = ReduceMotion.Never;
/**
 * One turn takes as long as the two phases of a sweep together.
 */
const TURN = { duration: 1800, easing: Easing.linear, reduceMotion };
const PHASE = { duration: 900, easing: Easing.bezier(0.4, 0, 0.2, 1), reduceMotion };

/** Starts again from the beginning, without end. */
const forever = (animation: number) => withRepeat(animation, -1, false, undefined, reduceMotion);

interface Props {
  size?: number;
  strokeWidth?: number;
  color?: string;
  trackOpacity?: number;
}

/** Indeterminate spinner. */
export function M3Spinner({ size = 48, strokeWidth = 10, color, trackOpacity = 0.3 }: Props) {
  const colors = useM3Colors();
  const stroke = color ?? colors.primary;
  // Half the stroke lies on each side of the radius, so a size of 48 with a stroke of 10 gives 19
  // and the line just fits.
  const r = (size - strokeWidth) / 2;
  const circumference = 2 * Math.PI * r;
  const turn = useSharedValue(0);
  const sweep = useSharedValue(0);
  const anchor = useSharedValue(circumference);

  useEffect(() => {
    turn.set(forever(withTiming(-360, TURN)));
    sweep.set(forever(withSequence(reduceMotion, withTiming(1, PHASE), withTiming(2, PHASE))));
  }, [turn, sweep]);
  useAnimatedReaction(
    () => sweep.get(),
    (now, before) => {
      // Detects the jump from 2 back to 0: while `sweep` rises, `before` is the smaller value and
      // the test fails. `before` is null on the first run.
      if (before !== null && before > 1 && now < 1) {
        anchor.set(nextAnchor(circumference, anchor.get()));
      }
    },
  );

  // Dash and gap add up to the circumference, so the pattern draws one stroke per round; a
  // negative offset moves it forward along the circle.
  const track = useAnimatedProps(() => {
    const { trackLength, trackStart } = spinnerArc(circumference, sweep.get(), anchor.get());
    return {
      strokeDasharray: [trackLength, circumference - trackLength],
      strokeDashoffset: -trackStart,
    };
  });
  const arc = useAnimatedProps(() => {
    const { arcLength, arcStart } = spinnerArc(circumference, sweep.get(), anchor.get());
    return {
      strokeDasharray: [arcLength, circumference - arcLength],
      strokeDashoffset: -arcStart,
    };
  });
  // The mirroring makes the negative angle turn clockwise on screen.
  const rotation = useAnimatedStyle(() => ({
    transform: [{ scaleX: -1 }, { rotate: `${turn.get()}deg` }],
  }));
  const circle = {
    cx: size / 2,
    cy: size / 2,
    r,
    stroke,
    strokeWidth,
    strokeLinecap: "round",
    fill: "none",
  } as const;
  return (
    <View aria-hidden style={[styles.box, { width: size, height: size }]}>
      <Animated.View style={rotation}>
        <Svg width={size} height={size}>
          <AnimatedCircle {...circle} opacity={trackOpacity} animatedProps={track} />
          <AnimatedCircle {...circle} animatedProps={arc} />
        </Svg>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({ box: { flexShrink: 0 } });
