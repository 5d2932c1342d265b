import { nextPendingTrailElevation } from "@/geo/trail/trailElevation";
import type { TrailPoint } from "@/geo/types";
import { serialPasses } from "@/lib/serialPasses";
import { onAppStateChange } from "@/platform/appState";
import { useAppStore } from "@/store/appStore";
import { buildTrailElevation } from "./buildTrailElevation";

/** So many failures in a row mean that nobody answers now. */
const MOST_FAILURES = 2;

/** Fetches the profiles of saved trails, one after the other, until it is stopped. */
export function startTrailElevationReconciler(): () => void {
  let stopped = false;
  /** Trails that have failed wait until the others are served. */
  const late = new Set<TrailPoint[]>();

  function nextTrail(attempted: ReadonlySet<TrailPoint[]>): string | null {
    const { trails, recordingTrailPinId } = useAppStore.getState();
    const next = (skipped: ReadonlySet<TrailPoint[]>) =>
      nextPendingTrailElevation(trails, recordingTrailPinId, skipped);
    return next(new Set([...attempted, ...late])) ?? next(attempted);
  }

  const drain = serialPasses(async () => {
    const attempted = new Set<TrailPoint[]>();
    let failures = 0;
    while (!stopped && failures < MOST_FAILURES) {
      const pinId = nextTrail(attempted);
      if (pinId === null) return;
      const { points } = useAppStore.getState().trails[pinId]!;
      attempted.add(points);
      try {
        await buildTrailElevation(pinId);
        late.delete(points);
        failures = 0;
      } catch (error) {
        console.warn("[trail] no elevation profile yet", error);
        late.add(points);
        failures += 1;
      }
    }
  });

  const stopStore = useAppStore.subscribe(
    (state) => state.trails,
    () => void drain(),
  );
  const stopAppState = onAppStateChange((state) => {
    if (state === "active") void drain();
  });
  void drain();
  return () => {
    stopped = true;
    stopStore();
    stopAppState();
  };
}
