import type { FireHaptic, HapticEffect } from "./types";

/** What has been played, in order. */
export const played: HapticEffect[] = [];

export const fireHaptic: FireHaptic = (effect) => {
  played.push(effect);
};
