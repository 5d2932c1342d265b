/*
 * Draws the sun as a disc in the middle of a glow that fades out towards the edge, or hands over
 * to `BelowHorizon` with the same size and colour.
 */
import { useId } from "react";
import Svg, { Circle, Defs, RadialGradient, Stop } from "react-native-svg";
import { useM3Colors } from "@/theme/ThemeContext";
import { BelowHorizon } from "./BelowHorizon";

const SUN = "#F5A623";
const GLOW = "#FFD27A";

export function SunGlyph({ size, belowHorizon }: { size: number; belowHorizon: boolean }) {
  const { nightMode, primary } = useM3Colors();
  // SVG ids are global in a page, and `url(#…)` doesn't take every character of `useId`.
  const glowId = `sun-${useId().replace(/\W/g, "")}`;
  const radius = size / 2;
  const sun = nightMode ? primary : SUN;
  // Has to come after `useId`, since hooks must run in the same order on each render.
  if (belowHorizon) return <BelowHorizon size={size} color={sun} />;
  const glow = nightMode ? primary : GLOW;
  // At a size of 28 the glow has a radius of 14 and the disc one of 8, so a ring of 6 is left to
  // the glow.
  return (
    <Svg aria-hidden width={size} height={size}>
      <Defs>
        <RadialGradient id={glowId}>
          <Stop offset={0} stopColor={glow} stopOpacity={0.55} />
          <Stop offset={1} stopColor={glow} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Circle cx={radius} cy={radius} r={radius} fill={`url(#${glowId})`} />
      <Circle cx={radius} cy={radius} r={radius - 6} fill={sun} />
    </Svg>
  );
}
