import type { FireHaptic, HapticEffect } from "./types";

/** Played effects, in order. */
export const played: HapticEffect[] = [];

export const fireHaptic: FireHaptic = (effect) => {
  played.push(effect);
};
