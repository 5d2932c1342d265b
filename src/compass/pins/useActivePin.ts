import { useEffect, useEffectEvent, useMemo, useRef, useState } from "react";
import { useAnimatedReaction } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { useDial } from "@/compass/dial/DialContext";
import { trueBearingToDialBearing } from "@/geo/bearings";
import { useAppStore } from "@/store/appStore";
import { hapticPinSweep } from "@/theme/haptics";
import { activeIndexAt } from "./activePin";
import type { CompassPin } from "./compassPins";

const PIN_HAPTIC_COOLDOWN_MS = 700;
/** A pin that a quick turn passes within this time isn't shown. */
const PASSING_MS = 60;

/** From the dial's own north. */
export function useDialBearing(): (trueBearingDeg: number) => number {
  const northMode = useAppStore((state) => state.northMode);
  const declinationDeg = useAppStore((state) => state.cachedDeclination);
  return useMemo(
    () => (bearingDeg) => trueBearingToDialBearing(bearingDeg, northMode, declinationDeg),
    [northMode, declinationDeg],
  );
}

/**
 * The pin that the phone points at, with a haptic for each new one. It is looked up for every
 * heading sample on the display thread; only a change renders.
 */
export function useActivePin(pins: readonly CompassPin[]): CompassPin | null {
  const { heading, declinationOffset, pinBearings, activePinIndex, hapticsArmed } = useDial();
  const toDialBearing = useDialBearing();
  const [activeId, setActiveId] = useState<string | null>(null);
  /** The pins of the current bearings; the reaction may still hold those of an earlier render. */
  const placed = useRef(pins);
  const passing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(passing.current), []);
  const lastHapticMs = useRef(-Infinity);
  const active = pins.find(({ pin }) => pin.id === activeId) ?? null;

  const place = useEffectEvent(() => {
    // The active pin may have another index after the user has moved.
    placed.current = pins;
    activePinIndex.set(active ? pins.indexOf(active) : -1);
    pinBearings.set(pins.map(({ bearing }) => toDialBearing(bearing)));
  });
  useEffect(() => place(), [pins, toDialBearing]);

  const show = (index: number, isFelt: boolean) => {
    clearTimeout(passing.current);
    const id = placed.current[index]?.pin.id ?? null;
    passing.current = setTimeout(setActiveId, PASSING_MS, id);
    const nowMs = performance.now();
    if (!isFelt || nowMs - lastHapticMs.current < PIN_HAPTIC_COOLDOWN_MS) return;
    lastHapticMs.current = nowMs;
    hapticPinSweep();
  };
  useAnimatedReaction(
    () =>
      activeIndexAt(
        heading.get() + declinationOffset.get(),
        pinBearings.get(),
        activePinIndex.get(),
      ),
    (index) => {
      if (index === activePinIndex.get()) return;
      activePinIndex.set(index);
      scheduleOnRN(show, index, index >= 0 && hapticsArmed.get());
    },
  );
  return active;
}
