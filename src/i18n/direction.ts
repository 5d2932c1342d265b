import { layoutDirection } from "@/platform/layoutDirection";

/** Read once: a new layout direction needs a reload of the app. */
export const IS_RTL = layoutDirection.isRtl();

/**
 * Whether a side of the screen is the start side. Styles use `start` and `end`: phones swap `left` and
 * `right` in right-to-left layouts, browsers don't.
 */
export const isStart = (side: "left" | "right") => (side === "left") !== IS_RTL;

/** Factor for horizontal distances: -1 in right-to-left layouts. */
export const DIR = IS_RTL ? -1 : 1;
