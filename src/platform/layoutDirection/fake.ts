/*
 * Keeps the direction in memory, where a change applies at once without a reload.
 */
import type { LayoutDirection } from "./types";

let rtl = false;

export const layoutDirection: LayoutDirection = {
  isRtl: () => rtl,
  setRtl(next) {
    rtl = next;
  },
  reloadApp: () => Promise.resolve(),
};
