import { createContext, type ReactNode, useContext, useMemo } from "react";
import type { CompassPin, PlacedPins } from "./compassPins";
import { useActivePin } from "./useActivePin";

interface ActivePins {
  /** The pin that the phone points at. */
  active: CompassPin | null;
  /** The pins of its cluster, the primary one first. */
  activeCluster: readonly CompassPin[] | null;
}

/** Apart from the screen, so that a turn past many pins renders only what shows the active one. */
const ActiveContext = createContext<ActivePins>({ active: null, activeCluster: null });

interface Props extends Pick<PlacedPins, "compassPins" | "clusters"> {
  children: ReactNode;
}

export function ActivePinsProvider({ compassPins, clusters, children }: Props) {
  const active = useActivePin(compassPins);
  const value = useMemo(() => {
    const index = active ? compassPins.indexOf(active) : -1;
    const cluster = clusters.find(({ memberIndices }) => memberIndices.includes(index));
    return { active, activeCluster: cluster?.memberIndices.map((i) => compassPins[i]!) ?? null };
  }, [compassPins, clusters, active]);
  return <ActiveContext value={value}>{children}</ActiveContext>;
}

export function useActivePins(): ActivePins {
  return useContext(ActiveContext);
}
