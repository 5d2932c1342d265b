import { useEffect } from "react";
import { useSharedValue, type SharedValue } from "react-native-reanimated";
import { followDeviceHeading } from "./deviceHeading";

/**
 * Unwrapped true heading with the user's trim, as a shared value, so that new values cause no render.
 * NaN before the first sample, and always on a device without a compass.
 */
export function useDeviceHeading(enabled: boolean): SharedValue<number> {
  const headingDeg = useSharedValue(NaN);
  useEffect(
    () => (enabled ? followDeviceHeading((next) => headingDeg.set(next)) : undefined),
    [enabled, headingDeg],
  );
  return headingDeg;
}
