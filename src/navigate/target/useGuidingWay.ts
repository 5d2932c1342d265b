import { useMemo, useState } from "react";
import { routeToTrail } from "@/directions/navRoute";
import type { DirectionsRoute } from "@/directions/service/types";
import type { TrailEnd } from "@/geo/trailProjection";
import { useAppStore } from "@/store/appStore";
import type { Trail } from "@/store/types";
import { hasGuidanceTrail } from "./guidingTrail";
import type { NavigationTarget } from "./navigationTarget";

/** What leads to the target. */
export interface GuidingWay {
  trail: Trail;
  /** The end that the user walks to. */
  destination: TrailEnd;
  /** Where the trail was made from one. */
  route: DirectionsRoute | null;
}

/** The route to the target, or else its own trail; null for the straight way. */
export function useGuidingWay(
  { id, latitude, longitude }: NavigationTarget,
  route: DirectionsRoute | null,
): GuidingWay | null {
  const stored = useAppStore(({ trails }) => trails[id]);
  const chosenEnd = useAppStore(({ trailNav }) => trailNav[id]?.destination ?? "start");
  const intervalM = useAppStore((state) => state.trailIntervalM);
  const [openedAtMs] = useState(Date.now);
  const planned = useMemo(
    () => route && routeToTrail(id, route, { latitude, longitude }, intervalM, openedAtMs),
    [id, route, latitude, longitude, intervalM, openedAtMs],
  );
  const trail = planned ?? stored;
  const destination = planned ? "end" : chosenEnd;
  return useMemo(
    () => (trail && hasGuidanceTrail(trail.points) ? { trail, destination, route } : null),
    [trail, destination, route],
  );
}
