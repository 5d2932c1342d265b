/*
 * Makes the object that `DialContext` carries: it passes the heading and its offset through,
 * creates the other shared values and copies the locked bearing from the store into one.
 */
import { useEffect } from "react";
import { type SharedValue, useAnimatedStyle, useSharedValue } from "react-native-reanimated";
import { useAppStore } from "@/store/appStore";
import { asShown } from "@/store/staged";
import type { Dial } from "./DialContext";

export function useDialValues(
  heading: SharedValue<number>,
  declinationOffset: SharedValue<number>,
): Dial {
  // The exact opposite of the ring's rotation in `DialFace`; both must use the same sum.
  const upright = useAnimatedStyle(() => ({
    transform: [{ rotate: `${heading.get() + declinationOffset.get()}deg` }],
  }));
  const lockedBearing = useSharedValue<number | null>(null);
  // Firing at once brings in a bearing locked before the mount.
  useEffect(
    () =>
      useAppStore.subscribe(
        (state) => asShown(state).lockedBearing,
        (bearing) => lockedBearing.set(bearing),
        { fireImmediately: true },
      ),
    [lockedBearing],
  );
  const hapticsArmed = useSharedValue(false);
  const pinBearings = useSharedValue<readonly number[]>([]);
  const activePinIndex = useSharedValue(-1);
  return {
    heading,
    declinationOffset,
    upright,
    lockedBearing,
    hapticsArmed,
    pinBearings,
    activePinIndex,
  };
}
