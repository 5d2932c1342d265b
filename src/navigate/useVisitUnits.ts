import { useMemo } from "react";
import { useStore } from "zustand";
import { type UnitFormats, unitFormats } from "@/geo/unitFormats";
import { useUnits } from "@/ui/useUnits";
import type { Guidance } from "./guidance/guidance";

/** The user's unit formats, with the distance precision chosen for this visit to the screen. */
export function useVisitUnits({ state }: Guidance): UnitFormats {
  const units = useUnits();
  const precise = useStore(state, (guidance) => guidance.precise) ?? units.precise;
  return useMemo(
    () => (precise === units.precise ? units : unitFormats({ ...units, precise })),
    [units, precise],
  );
}
