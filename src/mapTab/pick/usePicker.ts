import { useRef } from "react";
import { create } from "zustand";
import type { LatLng } from "@/geo/types";
import { onceHydrated, useAppStore } from "@/store/appStore";
import type { PendingPinSeed } from "@/store/types";

export type PickMode = "point" | "trail";

interface PickState {
  mode: PickMode | null;
  /** The trail being drawn; null before its first point. */
  trailPoints: readonly LatLng[] | null;
}

/** Kept outside the screen, which a browser's Back button may unmount. */
const usePick = create<PickState>()(() => ({ mode: null, trailPoints: null }));

/** Stores the drawn trail, and goes on drawing it if the process has ended meanwhile. */
export function keepDrawnTrail(): () => void {
  return onceHydrated(() => {
    const { drawnTrail, setDrawnTrail } = useAppStore.getState();
    if (drawnTrail) usePick.setState({ mode: "trail", trailPoints: drawnTrail });
    return usePick.subscribe(({ trailPoints }) => setDrawnTrail(trailPoints));
  });
}

/** The trail being drawn; each new point is the map's centre. */
function useDrawnTrail(readCenter: () => LatLng) {
  const trailPoints = usePick((pick) => pick.trailPoints);
  const change = (next: (now: readonly LatLng[]) => readonly LatLng[]) =>
    usePick.setState(({ trailPoints: now }) => ({ trailPoints: now && next(now) }));
  const readPoint = () => {
    // Before the map has a centre, this is the user's position, with more fields than are stored.
    const { latitude, longitude } = readCenter();
    return { latitude, longitude };
  };
  return {
    trailPoints,
    start: () => usePick.setState({ trailPoints: [readPoint()] }),
    add: () => change((now) => [...now, readPoint()]),
    /** Keeps the first point, where the new pin will be. */
    removeLast: () => change((now) => (now.length > 1 ? now.slice(0, -1) : now)),
    clear: () => usePick.setState({ trailPoints: null }),
  };
}

/** Repeated presses of "Add point" within this time add one point, unless the map has moved. */
const REPEAT_MS = 1000;

/** Opens the new-pin sheet for a place. Without one, the sheet measures the user's position. */
export function markPlace(place: LatLng | null): void {
  useAppStore.getState().setPendingPinSeed({ name: "", ...place });
}

/**
 * State and actions of the point picker and the trail picker. `isUserMeant`: the place to mark is the user's own
 * position, which has yet to be measured.
 */
export function usePicker(readCenter: () => LatLng, isUserMeant: () => boolean) {
  const mode = usePick((pick) => pick.mode);
  const trail = useDrawnTrail(readCenter);
  const lastPressMs = useRef(-Infinity);
  const end = () => usePick.setState({ mode: null, trailPoints: null });
  return {
    mode,
    trail,
    begin: (next: PickMode) => usePick.setState({ mode: next }),
    end,
    addPoint() {
      const pressedMs = Date.now();
      const isRepeated = pressedMs - lastPressMs.current < REPEAT_MS;
      lastPressMs.current = pressedMs;
      const { latitude, longitude } = readCenter();
      const last = usePick.getState().trailPoints?.at(-1);
      const hasMoved = latitude !== last?.latitude || longitude !== last.longitude;
      if (hasMoved || !isRepeated) trail.add();
    },
    useLocation() {
      markPlace(isUserMeant() ? null : readCenter());
      end();
    },
    /** Restores the drawn trail after the new-pin sheet was cancelled. */
    restore({ trailPoints }: PendingPinSeed) {
      if (trailPoints) usePick.setState({ mode: "trail", trailPoints });
    },
    saveTrail() {
      const [start, ...rest] = trail.trailPoints ?? [];
      if (!start || rest.length === 0) return;
      useAppStore
        .getState()
        .setPendingPinSeed({ name: "", ...start, trailPoints: [start, ...rest] });
      end();
    },
  };
}
