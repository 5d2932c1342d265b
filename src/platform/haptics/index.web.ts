import type { FireHaptic, HapticEffect } from "./types";

/** Vibration patterns that imitate the effects: browsers can only turn vibration on and off. */
const PATTERNS_MS: Partial<Record<HapticEffect, number | number[]>> = {
  soft: 8,
  softTick: 4,
  effectTick: 6,
  medium: 18,
  heavy: 28,
  effectHeavyClick: 28,
  effectDoubleClick: [10, 60, 10],
  success: [12, 70, 20],
  warning: [20, 80, 20],
  error: [25, 60, 25, 60, 25],
};
const DEFAULT_MS = 10;

export const fireHaptic: FireHaptic = (effect) => {
  // Browsers block vibration before the first user interaction and log a warning.
  if (!navigator.userActivation?.hasBeenActive) return;
  navigator.vibrate?.(PATTERNS_MS[effect] ?? DEFAULT_MS);
};
