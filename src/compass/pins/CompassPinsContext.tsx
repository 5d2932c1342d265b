import { createContext, type ReactNode, useContext, useMemo } from "react";
import type { CompassPin, PinCluster, PlacedPins } from "./compassPins";
import { useActivePin } from "./useActivePin";
import { usePlacedPins } from "./usePlacedPins";

interface ActivePins {
  /** The pin that the phone points at, and those in the same direction. */
  active: CompassPin | null;
  activeCluster: PinCluster | null;
}

/** Two, since a turning phone points at one pin after the other: only what shows that draws again. */
const PlacedContext = createContext<PlacedPins | null>(null);
const ActiveContext = createContext<ActivePins>({ active: null, activeCluster: null });

interface Props {
  /** Without a heading nothing has a place on the dial, and no pin is pointed at. */
  hasHeading: boolean;
  children: ReactNode;
}

const NONE: readonly CompassPin[] = [];

/** The pins around the user, for whatever shows them on the compass. */
export function CompassPinsProvider({ hasHeading, children }: Props) {
  const placed = usePlacedPins();
  const active = useActivePin(hasHeading ? placed.dial : NONE);
  const value = useMemo(() => {
    const activeCluster = placed.clusters.find(({ pins }) => active && pins.includes(active));
    return { active, activeCluster: activeCluster ?? null };
  }, [placed, active]);
  return (
    <PlacedContext value={placed}>
      <ActiveContext value={value}>{children}</ActiveContext>
    </PlacedContext>
  );
}

export function useActivePins(): ActivePins {
  return useContext(ActiveContext);
}

export function useCompassPins(): PlacedPins {
  const pins = useContext(PlacedContext);
  if (!pins) throw new Error("There are no pins outside the compass");
  return pins;
}
