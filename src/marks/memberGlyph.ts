import type { GlyphName } from "@/ui/icons/FaIcon";
import { GLYPHS } from "@/ui/icons/glyphs";

/** Other phones choose it, perhaps one that this version doesn't have. */
export function memberGlyph(icon: string | null | undefined): GlyphName {
  return icon && Object.hasOwn(GLYPHS, icon) ? (icon as GlyphName) : "user";
}
