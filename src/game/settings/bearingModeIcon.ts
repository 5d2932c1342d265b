/*
 * Maps each bearing model to the glyph that stands for it.
 */
import type { BearingModel } from "@/rules/types";
import type { GlyphName } from "@/ui/icons/FaIcon";

export const BEARING_MODE_ICON = {
  flat: "map",
  globe: "globe",
} as const satisfies Record<BearingModel, GlyphName>;
