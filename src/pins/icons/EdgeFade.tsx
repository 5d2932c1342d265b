/*
 * Draws a narrow gradient from a color to transparent over one side of its parent. It is
 * positioned absolutely and lets touches through, so the content below can still be dragged and
 * pressed.
 */
import { useId } from "react";
import { StyleSheet, View } from "react-native";
import Svg, { Defs, LinearGradient, Rect, Stop } from "react-native-svg";

const WIDTH_PX = 32;

/** Fade at the edge of a strip that can be scrolled further. */
export function EdgeFade({ side, color }: { side: "left" | "right"; color: string }) {
  // The gradient is referenced by id, and two fades can be mounted at once, so each needs its own.
  // React's ids may contain characters such as colons that don't belong in a url(#…) reference.
  const id = useId().replace(/[^A-Za-z0-9]/g, "");
  // Opacities at the left and right end of the gradient: the solid end is the one at the outer
  // edge.
  const [from, to] = side === "left" ? [1, 0] : [0, 1];
  return (
    <View aria-hidden style={[styles.fade, side === "left" ? { left: 0 } : { right: 0 }]}>
      <Svg width={WIDTH_PX} height="100%">
        <Defs>
          <LinearGradient id={id} x1="0" y1="0" x2="1" y2="0">
            <Stop offset="0" stopColor={color} stopOpacity={from} />
            <Stop offset="1" stopColor={color} stopOpacity={to} />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  fade: { position: "absolute", top: 0, bottom: 0, width: WIDTH_PX, pointerEvents: "none" },
});
