import type { DisplayCornerRadius } from "./types";

/** A page has square corners. */
export function getDisplayCornerRadius(): DisplayCornerRadius {
  return { radius: 0, measured: true };
}
