import { useState } from "react";
import type { LatLng } from "@/geo/types";
import { useAppStore } from "@/store/appStore";
import type { PendingPinSeed } from "@/store/types";
import { useDrawnTrail } from "./useDrawnTrail";

type PickMode = "point" | "trail";

/** Hands a place to the new-pin sheet of the tab. */
export function markPlace(place: LatLng): void {
  useAppStore.getState().setPendingPinSeed({ name: "", ...place });
}

/** Picks a place, or a whole trail, under the crosshair. */
export function usePicker(readCenter: () => LatLng) {
  const [mode, setMode] = useState<PickMode | null>(null);
  const trail = useDrawnTrail(readCenter);

  function end() {
    setMode(null);
    trail.clear();
  }
  return {
    mode,
    trail,
    begin: setMode,
    end,
    useLocation() {
      markPlace(readCenter());
      end();
    },
    /** Who doesn't save a drawn trail yet may want another point: nobody draws it twice. */
    takeBack({ trailPoints }: PendingPinSeed) {
      if (!trailPoints) return;
      trail.resume(trailPoints);
      setMode("trail");
    },
    saveTrail() {
      const [start, ...rest] = trail.points ?? [];
      if (!start || rest.length === 0) return;
      useAppStore
        .getState()
        .setPendingPinSeed({ name: "", ...start, trailPoints: [start, ...rest] });
      end();
    },
  };
}
