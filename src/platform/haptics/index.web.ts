import type { FireHaptic, HapticEffect } from "./types";

/** A browser can only switch the motor on for a while. */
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
  // Before the first touch a browser refuses, with a complaint in its console.
  if (!navigator.userActivation?.hasBeenActive) return;
  navigator.vibrate?.(PATTERNS_MS[effect] ?? DEFAULT_MS);
};
