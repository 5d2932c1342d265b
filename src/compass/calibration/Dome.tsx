/*
 * Draws the calibration dome as rings, dots and a marker, laid out in fixed dome units and scaled
 * as a whole. Lit dots come in as a set of indexes into CELLS and change through React renders.
 * The marker follows a shared value instead, so it moves on the UI thread without rendering the
 * dome. A newly lit dot gets a short swelling copy on top of it.
 */
import { memo, useEffect } from "react";
import { StyleSheet, View } from "react-native";
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from "react-native-reanimated";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { CELLS, DOME_SIZE, domePoint, type Pointing, RING_RADII } from "./domeGeometry";
import { useInk } from "./useInk";

const DOT_R = 4.5;
/** Growth of a dot's radius for a moment after it is lit. */
const POP = 3.5;
/**
 * A radius of 11.5, so the marker surrounds a dot even at the peak of its pop, when the dot's
 * radius is 4.5 + 3.5 = 8.
 */
const BRUSH_R = DOT_R + 7;
const UNLIT_OPACITY = 0.34;

interface Props {
  lit: ReadonlySet<number>;
  latest: number | null;
  pointing: SharedValue<Pointing | null>;
  scale: number;
}

/** The dome seen from above, with a marker for the phone's current orientation. */
export function Dome({ lit, latest, pointing, scale }: Props) {
  const side = DOME_SIZE * scale;
  // A transform scales about the centre and leaves the layout size alone, so the canvas is first
  // centred in the scaled box. If DOME_SIZE were 200 and the scale 1.2, the side would be 240 and
  // the inset 20; the canvas then grows from 20–220 to 0–240. At scales below 1 the inset is
  // negative.
  const inset = (side - DOME_SIZE) / 2;
  return (
    <View aria-hidden style={{ width: side, height: side }}>
      <LeftToRight style={[styles.canvas, { left: inset, top: inset, transform: [{ scale }] }]}>
        <Rings />
        {CELLS.map(({ x, y }, index) => (
          <Dot key={index} x={x} y={y} isLit={lit.has(index)} />
        ))}
        {latest !== null && <Pop key={latest} {...CELLS[latest]!} />}
        <Brush pointing={pointing} />
      </LeftToRight>
    </View>
  );
}

const Rings = memo(function Rings() {
  const { text } = useInk();
  return RING_RADII.map((radius) => (
    <View key={radius} style={[styles.ring, circle(radius), { borderColor: text }]} />
  ));
});

interface DotProps {
  x: number;
  y: number;
  isLit: boolean;
}

/**
 * The props are plain numbers and a boolean, so memo skips the dots whose state is unchanged when
 * another one is lit.
 */
const Dot = memo(function Dot({ x, y, isLit }: DotProps) {
  const { text, accent, unlit } = useInk();
  const look = isLit
    ? { backgroundColor: accent }
    : { backgroundColor: text, opacity: unlit * UNLIT_OPACITY };
  return <View style={[styles.shape, circle(DOT_R, x, y), look]} />;
});

/**
 * Plays once per mount. The parent keys it by the dot's index, so a different latest dot mounts a
 * new copy and restarts the animation.
 */
function Pop({ x, y }: { x: number; y: number }) {
  const { accent } = useInk();
  const amount = useSharedValue(0);
  useEffect(() => {
    amount.set(
      withSequence(
        withTiming(1, { duration: 110, easing: Easing.out(Easing.quad) }),
        withTiming(0, { duration: 280, easing: Easing.inOut(Easing.quad) }),
      ),
    );
  }, [amount]);
  // Scales instead of changing width and height, which would need a new layout per frame. At the
  // peak the factor is 1 + 3.5 / 4.5, about 1.78.
  const swell = useAnimatedStyle(() => ({
    transform: [{ scale: 1 + (amount.get() * POP) / DOT_R }],
  }));
  return (
    <Animated.View
      style={[styles.shape, circle(DOT_R, x, y), { backgroundColor: accent }, swell]}
    />
  );
}

/**
 * Without a pointing the marker rests at the dome's centre and fades to 0.35. Only the opacity is
 * eased; the position follows directly, so the marker does not trail the phone.
 */
function Brush({ pointing }: { pointing: SharedValue<Pointing | null> }) {
  const { text } = useInk();
  const follow = useAnimatedStyle(() => {
    const now = pointing.get();
    const { x, y } = now ? domePoint(now) : { x: DOME_SIZE / 2, y: DOME_SIZE / 2 };
    return {
      opacity: withTiming(now ? 0.8 : 0.35, { duration: 120 }),
      transform: [{ translateX: x - BRUSH_R }, { translateY: y - BRUSH_R }],
    };
  });
  return <Animated.View style={[styles.shape, styles.brush, { borderColor: text }, follow]} />;
}

/**
 * Gives the box of a circle from its centre, since views are placed by their top left corner.
 * Without x and y it is centred on the dome, as the rings need.
 */
function circle(radius: number, x = DOME_SIZE / 2, y = DOME_SIZE / 2) {
  return {
    left: x - radius,
    top: y - radius,
    width: 2 * radius,
    height: 2 * radius,
    borderRadius: radius,
  };
}

const styles = StyleSheet.create({
  canvas: { position: "absolute", width: DOME_SIZE, height: DOME_SIZE, pointerEvents: "none" },
  shape: { position: "absolute" },
  ring: { position: "absolute", borderWidth: 1, opacity: 0.12 },
  brush: {
    left: 0,
    top: 0,
    width: 2 * BRUSH_R,
    height: 2 * BRUSH_R,
    borderRadius: BRUSH_R,
    borderWidth: 2,
  },
});
