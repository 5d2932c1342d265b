/*
 * Lays a radial gradient over its parent, clear in the middle and nearly black far out, and lets
 * touches through.
 */
import { useId } from "react";
import { StyleSheet, View } from "react-native";
import Svg, { Defs, RadialGradient, Rect, Stop } from "react-native-svg";

/** Darkens the window towards its edges. */
export function ThemeVignette() {
  // Two vignettes can be mounted at once; their gradients need different ids.
  const id = `themeVignette-${useId().replace(/[^A-Za-z0-9]/g, "")}`;
  // The radius is 75% of each side, so the middle of an edge lies at 50 / 75 = 67% of the
  // gradient, with an opacity of about 0.49. Corners lie at 94% and reach about 0.83.
  return (
    <View style={[StyleSheet.absoluteFill, styles.through]} aria-hidden>
      <Svg width="100%" height="100%">
        <Defs>
          <RadialGradient id={id} cx="50%" cy="50%" fx="50%" fy="50%" rx="75%" ry="75%">
            <Stop offset="0%" stopColor="#000" stopOpacity={0} />
            <Stop offset="55%" stopColor="#000" stopOpacity={0.35} />
            <Stop offset="100%" stopColor="#000" stopOpacity={0.9} />
          </RadialGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ through: { pointerEvents: "none" } });
