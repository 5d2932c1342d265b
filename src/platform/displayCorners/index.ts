import type { DisplayCornerRadius } from "./types";

/** Typical corner radius of a phone's display. */
const FALLBACK_CORNER_RADIUS_DP = 24;

export function getDisplayCornerRadius(): DisplayCornerRadius {
  return { radius: FALLBACK_CORNER_RADIUS_DP, measured: false };
}
