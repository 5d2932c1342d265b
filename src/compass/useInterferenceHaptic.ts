import { useEffect, useEffectEvent, useRef } from "react";
import type { InterferenceFlags } from "@/sensors/interferenceWatch";
import { hapticInterference } from "@/theme/haptics";

/**
 * Felt when the first disturbance comes up, and again only after all have gone. One that comes up
 * while `isFelt` says no isn't felt later, either.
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
