/*
 * Registers the pin icons as map images and finds the one for a category. Both sides build the key
 * with `nameOf`, so they have to keep sharing it.
 */
import { getIconDef } from "@/marks/icons";
import type { ImagesProps } from "@/platform/map/types";

/** One mask image for each category icon, made by `scripts/make-map-icons.mjs`. */
const files = require.context("../../../assets/map-icons/pins", false, /\.png$/);

const nameOf = (glyph: string) => `pin-${glyph}`;

/**
 * `./star.png` becomes `pin-star`; `sdf` lets a layer colour the mask.
 */
export const PIN_IMAGES: ImagesProps["images"] = Object.fromEntries(
  files
    .keys()
    .map((file) => [nameOf(file.replace(/^.*\/|\.png$/g, "")), { source: files(file), sdf: true }]),
);

export function pinImageOf(category: string | undefined): string {
  return nameOf(getIconDef(category).faName);
}
