import { layoutDirection } from "@/platform/layoutDirection";

/** Read once: a change of direction shows only after the app has reloaded. */
export const IS_RTL = layoutDirection.isRtl();

/** Factor for horizontal distances, -1 where reading runs right to left. */
export const DIR = IS_RTL ? -1 : 1;
