import { buildPathIndex, type PathIndex } from "@/geo/trailPath";
import type { TrailPoint } from "@/geo/types";
import type { TrailFollowContext } from "@/navigate/guidance/trailFollowing";
import { useAppStore } from "@/store/appStore";

/** A shorter trail leads nowhere. */
export function hasGuidanceTrail(points: readonly TrailPoint[] | undefined): boolean {
  return points !== undefined && points.length >= 2;
}

/** Finds the trail that is stored with a target; it is measured once, not for every position. */
export function createTrailFinder() {
  let found: { points: readonly TrailPoint[]; pathIndex: PathIndex } | null = null;
  return (targetId: string, direct: boolean): TrailFollowContext | null => {
    const { trails, trailNav, trailStartThresholdM: enterM } = useAppStore.getState();
    const points = trails[targetId]?.points;
    if (!points || !hasGuidanceTrail(points)) return null;
    if (found?.points !== points) found = { points, pathIndex: buildPathIndex(points) };
    return { ...found, destination: trailNav[targetId]?.destination ?? "start", enterM, direct };
  };
}
