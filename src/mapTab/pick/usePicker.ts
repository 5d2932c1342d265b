import { create } from "zustand";
import type { LatLng } from "@/geo/types";
import { useAppStore } from "@/store/appStore";
import type { PendingPinSeed } from "@/store/types";

interface Pick {
  mode: "point" | "trail" | null;
  /** The trail being drawn, in the order its points were laid down; null before the first. */
  trailPoints: readonly LatLng[] | null;
}

/** Kept outside of the screen: a browser's Back button may unmount the tab. */
const usePick = create<Pick>()(() => ({ mode: null, trailPoints: null }));

export interface DrawnTrail {
  points: readonly LatLng[] | null;
  start: () => void;
  add: () => void;
  /** The first stays: the new pin will stand there. */
  removeLast: () => void;
  clear: () => void;
}

/** A trail that is drawn point by point, each at the crosshair. */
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

/** Opens the new-pin sheet for a place. */
export function markPlace(place: LatLng): void {
  useAppStore.getState().setPendingPinSeed({ name: "", ...place });
}

/** State and actions of the point picker and the trail picker. */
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
    /** After the new-pin sheet was cancelled, the drawn trail can be continued. */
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
