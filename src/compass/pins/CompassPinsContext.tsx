import { useIsFocused } from "expo-router/react-navigation";
import { createContext, type ReactNode, useContext, useMemo } from "react";
import type { CompassPin, PinCluster, PlacedPins } from "./compassPins";
import { useActivePin } from "./useActivePin";
import { usePlacedPins } from "./usePlacedPins";

interface CompassPins extends PlacedPins {
  /** The pin that the phone points at, and those in the same direction. */
  active: CompassPin | null;
  activeCluster: PinCluster | null;
}

const Context = createContext<CompassPins | null>(null);

interface Props {
  /** Without a heading nothing has a place on the dial, and no pin is pointed at. */
  hasHeading: boolean;
  children: ReactNode;
}

const NONE: readonly CompassPin[] = [];

/** The pins around the user, for whatever shows them on the compass. */
export function CompassPinsProvider({ hasHeading, children }: Props) {
  const placed = usePlacedPins();
  // Under another screen nobody sees which pin the phone points at.
  const isFocused = useIsFocused();
  const active = useActivePin(hasHeading && isFocused ? placed.dial : NONE);
  const value = useMemo(() => {
    const activeCluster = placed.clusters.find(({ pins }) => active && pins.includes(active));
    return { ...placed, active, activeCluster: activeCluster ?? null };
  }, [placed, active]);
  return <Context value={value}>{children}</Context>;
}

export function useCompassPins(): CompassPins {
  const pins = useContext(Context);
  if (!pins) throw new Error("There are no pins outside the compass");
  return pins;
}
