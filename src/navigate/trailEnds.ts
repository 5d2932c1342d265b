/*
 * Maps the ends of a trail, and the point where the user joins it, to an icon and a colour.
 * `joinPointLook` handles the middle itself and leaves both ends to the two smaller functions.
 */
import type { TrailEnd } from "@/geo/trail/trailProjection";
import { TRAIL_END_GLYPH, TRAIL_START_GLYPH } from "@/map/markers/trailLook";
import { type BrandColors, resolveBrandColors } from "@/theme/transforms";
import type { M3Colors } from "@/theme/types";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { JoinPoint } from "./guidance/trailFollowing";

export function trailEndGlyph(end: TrailEnd): GlyphName {
  return end === "end" ? TRAIL_END_GLYPH : TRAIL_START_GLYPH;
}

export function trailEndColor(end: TrailEnd, brand: BrandColors): string {
  return end === "end" ? brand.trailEnd : brand.trailStart;
}

/** Icon and colour of an end of the trail, or of another point where the user joins it. */
export function joinPointLook(at: JoinPoint, colors: M3Colors): { icon: GlyphName; color: string } {
  // Comes first, because it narrows `at` to a `TrailEnd` for the calls below. The middle shares
  // the glyph of the start and differs in its colour.
  if (at === "middle") return { icon: TRAIL_START_GLYPH, color: colors.onSurface };
  return { icon: trailEndGlyph(at), color: trailEndColor(at, resolveBrandColors(colors)) };
}
