import { buildPathIndex, type PathIndex } from "@/geo/trail/trailPath";
import type { TrailPoint } from "@/geo/types";
import type { TrailFollowContext } from "@/navigate/guidance/trailFollowing";
import { useAppStore } from "@/store/appStore";
import { asShown } from "@/store/staged";

/** Guidance along a trail needs at least two points. */
export function hasGuidanceTrail(points: readonly TrailPoint[] | undefined): boolean {
  return points !== undefined && points.length >= 2;
}

/**
 * Returns a function that finds the trail to a target: the directions route, else the pin's own trail.
 * The path index is built once for each trail.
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
