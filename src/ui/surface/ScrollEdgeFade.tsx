import { StyleSheet, View } from "react-native";
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedScrollHandler,
  useAnimatedStyle,
  useSharedValue,
} from "react-native-reanimated";
import { useM3Colors, useThemeEffect } from "@/theme/ThemeContext";
import { fadeColor } from "./fadeColor";

const TOP_PX = 40;
const BOTTOM_PX = 100;

interface Props {
  edge: "top" | "bottom";
  height: number;
  /** Scroll offset; the opacity of the top fade grows with it. */
  scrollY?: SharedValue<number>;
  /** Height of the content below the viewport; the opacity of the bottom fade grows with it. */
  remaining?: SharedValue<number>;
  peakOpacity?: number;
  /** Distance over which the opacity grows to `peakOpacity`. */
  rampPx?: number;
  /** Height of an opaque band above the top fade, for the status bar. */
  inset?: number;
  color?: string;
}

/** Gradient at the edge of a scroll view; to be rendered after it. */
export function ScrollEdgeFade({
  edge,
  height,
  scrollY,
  remaining,
  peakOpacity = 1,
  rampPx = 1,
  inset = 0,
  color: given,
}: Props) {
  const colors = useM3Colors();
  const { opaqueBackground } = useThemeEffect();
  const color = fadeColor(given, colors.surface, opaqueBackground);
  const hidden = edge === "top" ? scrollY : remaining;
  const fade = useAnimatedStyle(() => ({
    opacity: hidden
      ? interpolate(hidden.get(), [0, rampPx], [0, peakOpacity], Extrapolation.CLAMP)
      : 1,
  }));
  if (!color) return null;
  const direction = edge === "top" ? "to bottom" : "to top";
  return (
    <View aria-hidden style={[styles.edge, edge === "top" ? styles.top : styles.bottom]}>
      {inset > 0 && <View style={{ height: inset, backgroundColor: color }} />}
      <Animated.View
        style={[
          { height, backgroundImage: `linear-gradient(${direction}, ${color}, ${color}00)` },
          fade,
        ]}
      />
    </View>
  );
}

export function TopFade(props: Pick<Props, "scrollY" | "inset" | "color">) {
  return <ScrollEdgeFade edge="top" height={TOP_PX} rampPx={TOP_PX} {...props} />;
}

/** Without `remaining` it is always visible. */
export function BottomFade(props: Pick<Props, "remaining" | "color">) {
  return <ScrollEdgeFade edge="bottom" height={BOTTOM_PX} rampPx={BOTTOM_PX} {...props} />;
}

/** Scroll handler, and the scroll offset for `TopFade`. */
export function useScrollEdgeFade() {
  const scrollY = useSharedValue(0);
  const onScroll = useAnimatedScrollHandler((event) => scrollY.set(event.contentOffset.y));
  return { scrollY, onScroll };
}

const styles = StyleSheet.create({
  edge: { position: "absolute", start: 0, end: 0, pointerEvents: "none" },
  top: { top: 0 },
  bottom: { bottom: 0 },
});
