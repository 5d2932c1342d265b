/*
 * Draws one shape, larger or smaller with the window, and turns it by animating only the
 * transform, so the path isn't recomputed for each frame. The turning stops when `paused` is set
 * or the system asks for reduced motion.
 */
import { useEffect } from "react";
import { PixelRatio, StyleSheet, useWindowDimensions } from "react-native";
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withRepeat,
  withTiming,
} from "react-native-reanimated";
import Svg, { Path } from "react-native-svg";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { cookieCircle, cookiePath, cookieReach } from "./cookieShape";

const TURN_MS = 90_000;
/** Limits the memory of the drawing; larger shapes are scaled up. */
const MAX_RASTER_PX = 2048;

interface Props {
  color: string;
  paused?: boolean;
}

/** Huge, slowly turning shape behind the welcome screen. */
export function CookieBackground({ color, paused = false }: Props) {
  const { width, height } = useWindowDimensions();
  const still = useReducedMotion();
  const angle = useSharedValue(0);
  useEffect(() => {
    if (paused || still) return;
    // Starts from the current angle, so the shape goes on where a pause left it. Each repeat jumps
    // back by exactly 360 degrees, which can't be seen.
    angle.set(
      withRepeat(
        withTiming(angle.get() + 360, { duration: TURN_MS, easing: Easing.linear }),
        -1,
        false,
      ),
    );
    return () => cancelAnimation(angle);
  }, [paused, still, angle]);

  const { cx, cy, radius } = cookieCircle(width, height);
  const fullSize = 2 * cookieReach(radius);
  // At a pixel ratio of 2 the limit is 1024: a full size of 1536 is drawn at 1024 and scaled by
  // 1.5. Smaller shapes keep a factor of 1.
  const enlarged = Math.max(1, fullSize / (MAX_RASTER_PX / PixelRatio.get()));
  const size = fullSize / enlarged;
  const turned = useAnimatedStyle(() => ({
    transform: [{ rotate: `${angle.get()}deg` }, { scale: enlarged }],
  }));
  // The square is centred on the circle and the viewBox has its origin in the middle, so rotation
  // and scale leave the centre in place.
  return (
    <LeftToRight aria-hidden style={[StyleSheet.absoluteFill, styles.layer]}>
      <Animated.View
        style={[
          styles.square,
          { left: cx - size / 2, top: cy - size / 2, width: size, height: size },
          turned,
        ]}
      >
        <Svg width={size} height={size} viewBox={`${-size / 2} ${-size / 2} ${size} ${size}`}>
          <Path d={cookiePath(radius / enlarged)} fill={color} />
        </Svg>
      </Animated.View>
    </LeftToRight>
  );
}

const styles = StyleSheet.create({
  layer: { overflow: "hidden", pointerEvents: "none" },
  square: { position: "absolute" },
});
