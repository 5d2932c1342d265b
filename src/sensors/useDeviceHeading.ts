import { useEffect } from "react";
import { useSharedValue, type SharedValue } from "react-native-reanimated";
import { followDeviceHeading } from "./deviceHeading";

/**
 * Degrees from true north with the user's trim; past a whole turn it counts on. NaN until the device
 * has told it: one without a compass never does. Renders nothing.
 */
export function useDeviceHeading(enabled: boolean): SharedValue<number> {
  const headingDeg = useSharedValue(NaN);
  useEffect(
    () => (enabled ? followDeviceHeading((next) => headingDeg.set(next)) : undefined),
    [enabled, headingDeg],
  );
  return headingDeg;
}
