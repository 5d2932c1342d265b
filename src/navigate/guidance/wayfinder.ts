import { shallow } from "zustand/shallow";
import { distanceBetween } from "@/geo/geodesy";
import type { TrailMatch } from "@/geo/trailMatching";
import { buildPathIndex, type PathIndex } from "@/geo/trailPath";
import type { LatLng, TrailPoint } from "@/geo/types";
import { useAppStore } from "@/store/appStore";
import { hapticTrailFollowEngaged, hapticTrailOffTrail } from "@/theme/haptics";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import {
  followTrail,
  type JoinPoint,
  NEW_TRAIL,
  type TrailGuidance,
  type TrailMemory,
} from "./trailFollowing";

export interface Way {
  /** Where the arrow points. */
  aim: LatLng;
  /** The whole way to the destination. */
  distanceM: number;
  /** What the user is told about; `at` is null where no trail leads there. */
  leg: { to: LatLng; at: JoinPoint | null; distanceM: number };
  trail: TrailMemory | null;
}

/** Somebody who comes back to the screen this soon is still on the way. */
const REVISIT_MS = 600_000;
let lastVisit: { points: object; match: TrailMatch; atMs: number } | null = null;

function revisit(points: object): TrailMatch | null {
  const isSame = lastVisit?.points === points && performance.now() - lastVisit.atMs < REVISIT_MS;
  return isSame ? lastVisit!.match : null;
}

/** A shorter trail leads nowhere. */
export function hasGuidanceTrail(points: readonly TrailPoint[] | undefined): boolean {
  return points !== undefined && points.length >= 2;
}

/** Leads along the trail that is stored with the target, else straight there. */
export function createWayfinder() {
  let trail: { points: readonly TrailPoint[]; pathIndex: PathIndex } | null = null;
  let memory = NEW_TRAIL;
  let answered: { question: object; guidance: TrailGuidance } | null = null;

  function along(
    target: NavigationTarget,
    user: LatLng,
    accuracyM: number | null,
    direct: boolean,
  ) {
    const { trails, trailNav, trailStartThresholdM } = useAppStore.getState();
    const points = trails[target.id]?.points;
    const nav = trailNav[target.id];
    if (!points || !hasGuidanceTrail(points)) return null;
    if (trail?.points !== points) {
      trail = { points, pathIndex: buildPathIndex(points) };
      memory = { ...NEW_TRAIL, match: revisit(points) };
    }
    const context = {
      ...trail,
      destination: nav?.destination ?? "start",
      enterM: trailStartThresholdM,
      direct,
    };
    // Far from a long trail all of it is searched: too much to do again for every heading.
    const question = { ...context, user, accuracyM };
    if (answered && shallow(answered.question, question)) return answered.guidance;
    const before = memory;
    const guidance = followTrail(context, before, user, accuracyM);
    if (!guidance) return null;
    memory = guidance.memory;
    answered = { question, guidance };
    if (memory.engaged && !before.engaged) hapticTrailFollowEngaged();
    if (memory.offTrailM !== null && before.offTrailM === null) hapticTrailOffTrail();
    if (memory.match) lastVisit = { points, match: memory.match, atMs: performance.now() };
    return guidance;
  }

  return (
    target: NavigationTarget,
    user: LatLng,
    accuracyM: number | null,
    direct: boolean,
  ): Way => {
    const guidance = along(target, user, accuracyM, direct);
    if (guidance) return { ...guidance, trail: guidance.memory };
    const distanceM = distanceBetween(user, target);
    return { aim: target, distanceM, leg: { to: target, at: null, distanceM }, trail: null };
  };
}
