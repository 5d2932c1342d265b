/*
 * Draws the moon as a disc with its lit part on top and a thin outline, or as a dashed ring when
 * it is below the horizon.
 */
import Svg, { Circle, Path } from "react-native-svg";
import type { MoonInfo } from "@/geo/sky";
import { useM3Colors } from "@/theme/ThemeContext";
import { BelowHorizon } from "./BelowHorizon";
import { litMoon } from "./moonPath";

const LIT = "#EFEFEF";
const DARK = "#1F2530";

interface Props {
  size: number;
  moon: Pick<MoonInfo, "illumination" | "waxing">;
  belowHorizon: boolean;
}

export function MoonGlyph({ size, moon, belowHorizon }: Props) {
  const colors = useM3Colors();
  // Night mode takes both tones from the theme instead of the fixed greys.
  const light = colors.nightMode ? colors.primary : LIT;
  const dark = colors.nightMode ? colors.surface : DARK;
  // The lit part needs an outline on a light background.
  const edge = colors.dark ? light : colors.outline;
  if (belowHorizon) return <BelowHorizon size={size} color={edge} />;
  // A size of 36 gives a radius of 15, the same as that of the dashed ring, so the glyph keeps its
  // size at the horizon.
  const r = size / 2 - 3;
  // Either "new", "full" or the path of the lit part; the first two need only the disc.
  const lit = litMoon(r, moon.illumination, moon.waxing);
  return (
    <Svg
      aria-hidden
      width={size}
      height={size}
      viewBox={`${-size / 2} ${-size / 2} ${size} ${size}`}
    >
      <Circle r={r} fill={lit === "full" ? light : dark} />
      {lit !== "new" && lit !== "full" && <Path d={lit} fill={light} />}
      <Circle
        r={r}
        fill="none"
        stroke={edge}
        strokeWidth={lit === "new" ? 1 : 0.5}
        strokeOpacity={lit === "new" ? 0.6 : 0.4}
      />
    </Svg>
  );
}
