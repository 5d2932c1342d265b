import { nextPendingTrailElevation } from "@/geo/trail/trailElevation";
import type { TrailPoint } from "@/geo/types";
import { serialPasses } from "@/lib/serialPasses";
import { onAppStateChange } from "@/platform/appState";
import { onReconnect } from "@/platform/connection";
import { useAppStore } from "@/store/appStore";
import { buildTrailElevation } from "./buildTrailElevation";

/** After this many failures in a row the service counts as unreachable. */
const MAX_FAILURES = 2;

/**
 * Fetches the missing elevation profiles of saved trails, one at a time. Returns a function that stops
 * it.
 */
export function startTrailElevationReconciler(): () => void {
  let stopped = false;
  /** Trails whose last attempt failed; they come after all others. */
  const failed = new Set<TrailPoint[]>();

  function nextTrail(attempted: ReadonlySet<TrailPoint[]>): string | null {
    const { trails, recordingTrailPinId } = useAppStore.getState();
    const next = (skipped: ReadonlySet<TrailPoint[]>) =>
      nextPendingTrailElevation(trails, recordingTrailPinId, skipped);
    return next(new Set([...attempted, ...failed])) ?? next(attempted);
  }

  const drain = serialPasses(async () => {
    const attempted = new Set<TrailPoint[]>();
    let failures = 0;
    while (!stopped && failures < MAX_FAILURES) {
      const pinId = nextTrail(attempted);
      if (pinId === null) return;
      const { points } = useAppStore.getState().trails[pinId]!;
      attempted.add(points);
      try {
        await buildTrailElevation(pinId);
        failed.delete(points);
        failures = 0;
      } catch (error) {
        console.warn("[trail] no elevation profile yet", error);
        failed.add(points);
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
  const stopReconnect = onReconnect(() => void drain());
  void drain();
  return () => {
    stopped = true;
    stopStore();
    stopAppState();
    stopReconnect();
  };
}
