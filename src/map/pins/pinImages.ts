import type { ImagesProps } from "@/platform/map/types";
import { getIconDef } from "@/marks/icons";

/** A mask for each category's glyph; `scripts/make-map-icons.mjs` draws them. */
const pictures = require.context("../../../assets/map-icons/pins", false, /\.png$/);

const nameOf = (glyph: string) => `pin-${glyph}`;

export const PIN_IMAGES: ImagesProps["images"] = Object.fromEntries(
  pictures
    .keys()
    .map((file) => [
      nameOf(file.replace(/^.*\/|\.png$/g, "")),
      { source: pictures(file), sdf: true },
    ]),
);

export function pinImageOf(category: string | undefined): string {
  return nameOf(getIconDef(category).faName);
}
