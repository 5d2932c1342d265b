import { layoutDirection } from "@/platform/layoutDirection";

/** Read once: a new layout direction needs a reload of the app. */
export const IS_RTL = layoutDirection.isRtl();

/** Factor for horizontal distances: -1 in right-to-left layouts. */
export const DIR = IS_RTL ? -1 : 1;
