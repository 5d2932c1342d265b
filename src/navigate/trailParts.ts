/*
 * Builds a lookup from `JoinPoint` to icon and colour, with the colours taken from the current
 * theme. The `Record` type makes type checking fail if `JoinPoint` gains a value that has no entry
 * here.
 */
import { TRAIL_END_GLYPH, TRAIL_START_GLYPH } from "@/geo/trail/trailConstants";
import { resolveBrandColors } from "@/theme/transforms";
import { useM3Colors } from "@/theme/ThemeContext";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { JoinPoint } from "./guidance/trailFollowing";

interface TrailPart {
  icon: GlyphName;
  color: string;
}

/** Icons and colours of a trail's ends and of the place to join it. */
export function useTrailParts(): Record<JoinPoint, TrailPart> {
  const colors = useM3Colors();
  const { trailStart, trailEnd } = resolveBrandColors(colors);
  return {
    start: { icon: TRAIL_START_GLYPH, color: trailStart },
    end: { icon: TRAIL_END_GLYPH, color: trailEnd },
    middle: { icon: TRAIL_START_GLYPH, color: colors.onSurface },
  };
}
