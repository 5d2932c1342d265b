import { buildPathIndex, type PathIndex } from "@/geo/trail/trailPath";
import type { TrailPoint } from "@/geo/types";
import type { TrailFollowContext } from "@/navigate/guidance/trailFollowing";
import { useAppStore } from "@/store/appStore";
import { asShown } from "@/store/staged";

/** A trail needs two points. */
export function hasGuidanceTrail(points: readonly TrailPoint[] | undefined): boolean {
  return points !== undefined && points.length >= 2;
}

/**
 * Finds the trail to follow to a target: the route, or else the stored trail. Its path index is
 * built once.
 */
export function createTrailFinder() {
  let found: { points: readonly TrailPoint[]; pathIndex: PathIndex } | null = null;
  return (
    targetId: string,
    route: readonly TrailPoint[] | null,
    direct: boolean,
  ): TrailFollowContext | null => {
    const { trails, trailNav, trailStartThresholdM: enterM } = asShown(useAppStore.getState());
    const points = route ?? trails[targetId]?.points;
    if (!points || !hasGuidanceTrail(points)) return null;
    if (found?.points !== points) found = { points, pathIndex: buildPathIndex(points) };
    const entry = route ? undefined : trailNav[targetId];
    const destination = route ? "end" : (entry?.destination ?? "start");
    return { ...found, destination, lastIndex: entry?.lastIndex ?? null, enterM, direct };
  };
}
