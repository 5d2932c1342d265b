import { create } from "zustand";
import type { LatLng } from "@/geo/types";
import { useAppStore } from "@/store/appStore";
import type { PendingPinSeed } from "@/store/types";

interface Pick {
  mode: "point" | "trail" | null;
  /** The trail being drawn, in the order its points were laid down; null before the first. */
  trailPoints: readonly LatLng[] | null;
}

/** Outside of the screen: a browser's Back button unmounts a tab that was opened after that page. */
const usePick = create<Pick>()(() => ({ mode: null, trailPoints: null }));

export interface DrawnTrail {
  points: readonly LatLng[] | null;
  start: () => void;
  add: () => void;
  /** The first stays: the new pin will stand there. */
  removeLast: () => void;
  clear: () => void;
}

/** A trail that is laid down point by point, each under the crosshair. */
function useDrawnTrail(readCenter: () => LatLng): DrawnTrail {
  const points = usePick((pick) => pick.trailPoints);
  const change = (next: (now: readonly LatLng[]) => readonly LatLng[]) =>
    usePick.setState(({ trailPoints: now }) => ({ trailPoints: now && next(now) }));
  return {
    points,
    start: () => usePick.setState({ trailPoints: [readCenter()] }),
    add: () => change((now) => [...now, readCenter()]),
    removeLast: () => change((now) => (now.length > 1 ? now.slice(0, -1) : now)),
    clear: () => usePick.setState({ trailPoints: null }),
  };
}

/** Hands a place to the new-pin sheet of the tab. */
export function markPlace(place: LatLng): void {
  useAppStore.getState().setPendingPinSeed({ name: "", ...place });
}

/** Picks a place, or a whole trail, under the crosshair. */
export function usePicker(readCenter: () => LatLng) {
  const mode = usePick((pick) => pick.mode);
  const trail = useDrawnTrail(readCenter);
  const end = () => usePick.setState({ mode: null, trailPoints: null });
  return {
    mode,
    trail,
    begin: (next: "point" | "trail") => usePick.setState({ mode: next }),
    end,
    useLocation() {
      markPlace(readCenter());
      end();
    },
    /** A drawn trail whose new pin wasn't saved can be drawn on. */
    takeBack({ trailPoints }: PendingPinSeed) {
      if (trailPoints) usePick.setState({ mode: "trail", trailPoints });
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
