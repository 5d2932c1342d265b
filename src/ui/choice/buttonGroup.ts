import { useEffect, useState } from "react";
import {
  Easing,
  type SharedValue,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from "react-native-reanimated";
import { type ButtonGroupPulse, isSqueezed } from "./buttonGroupPulse";

/** Animates a tile to its selected look. */
export const BUTTON_GROUP_SELECT_SPRING = { damping: 12, stiffness: 220, mass: 0.7 };
export const BUTTON_GROUP_DESELECT_MS = 180;

/** Animation of a tile when a selection is made. */
export function buttonGroupBump() {
  return withSequence(
    withTiming(1, { duration: 110, easing: Easing.out(Easing.quad) }),
    withSpring(0, { damping: 14, stiffness: 260, mass: 0.6 }),
  );
}

export function useButtonGroupPulse() {
  const [pulse, setPulse] = useState<ButtonGroupPulse | null>(null);
  const [firePulse] = useState(() => (from: number, to: number) => setPulse({ from, to }));
  return { pulse, firePulse };
}

export function useNeighborSqueeze(
  index: number,
  pulse: ButtonGroupPulse | null,
): SharedValue<number> {
  const squeeze = useSharedValue(0);
  useEffect(() => {
    if (pulse && isSqueezed(index, pulse)) squeeze.set(buttonGroupBump());
    // Only a new pulse starts the animation, not a new index.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [pulse]);
  return squeeze;
}
