import type { StateFields } from "@/store/fields";
import { fireHaptic, HAPTIC_TIERS, type HapticEffect } from "@/theme/haptics";

type Pattern = readonly (readonly [afterMs: number, effect: HapticEffect])[];

/** Effects of a slow turn across a few ticks of the dial. */
const PATTERNS: Record<StateFields["hapticProfile"], Pattern> = {
  off: [],
  standard: [[0, HAPTIC_TIERS.CARDINAL_STANDARD]],
  textured: [
    [0, HAPTIC_TIERS.MINOR_TICK],
    [140, HAPTIC_TIERS.MINOR_TICK],
    [280, HAPTIC_TIERS.MAJOR_TICK_TEXTURED],
    [480, HAPTIC_TIERS.MINOR_TICK],
    [620, HAPTIC_TIERS.MINOR_TICK],
    [780, HAPTIC_TIERS.CARDINAL_TEXTURED],
  ],
};

/** Plays the preview of a profile, whichever profile is stored. */
export function playHapticPreview(profile: StateFields["hapticProfile"]): void {
  for (const [afterMs, effect] of PATTERNS[profile]) {
    if (afterMs > 0) setTimeout(fireHaptic, afterMs, effect);
    else fireHaptic(effect);
  }
}
