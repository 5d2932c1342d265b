import { useEffect, useEffectEvent, useRef } from "react";
import type { InterferenceFlags } from "@/sensors/interferenceWatch";
import { hapticInterference } from "@/theme/haptics";

/**
 * Plays a haptic when the first disturbance is detected, and again only after all have ended. A
 * haptic that `isFelt` suppresses isn't played later.
 */
export function useInterferenceHaptic(
  { isInterfered, needsCalibration, fieldChanged }: InterferenceFlags,
  isFelt: () => boolean = () => true,
): void {
  const isDisturbed = isInterfered || needsCalibration || fieldChanged;
  const before = useRef(false);
  const feel = useEffectEvent(() => {
    if (isFelt()) hapticInterference();
  });
  useEffect(() => {
    if (isDisturbed && !before.current) feel();
    before.current = isDisturbed;
  }, [isDisturbed]);
}
