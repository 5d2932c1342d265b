import { useMemo, useState } from "react";
import { routeToTrail } from "@/directions/navRoute";
import type { DirectionsRoute } from "@/directions/service/types";
import type { TrailEnd } from "@/geo/trail/trailProjection";
import { useAppStore } from "@/store/appStore";
import type { Trail } from "@/store/types";
import { hasGuidanceTrail } from "./guidingTrail";
import { isMemberTarget, type NavigationTarget } from "./navigationTarget";

/** The trail to the target. */
export interface GuidingWay {
  trail: Trail;
  /** The end that the user walks to. */
  destination: TrailEnd;
  /** Set when the trail was made from a directions route. */
  route: DirectionsRoute | null;
}

/** The route to the target, or else its own trail; null for the straight way. */
export function useGuidingWay(
  target: NavigationTarget,
  route: DirectionsRoute | null,
): GuidingWay | null {
  const { id, latitude, longitude } = target;
  const stored = useAppStore(({ trails }) => trails[id]);
  const chosenEnd = useAppStore(({ trailNav }) => trailNav[id]?.destination ?? "start");
  const intervalM = useAppStore((state) => state.trailIntervalM);
  const [openedAtMs] = useState(Date.now);
  // A member may have moved since the route was planned.
  const end = isMemberTarget(target) ? route?.points.at(-1) : undefined;
  const endLatitude = end?.latitude ?? latitude;
  const endLongitude = end?.longitude ?? longitude;
  const planned = useMemo(() => {
    const to = { latitude: endLatitude, longitude: endLongitude };
    return route && routeToTrail(id, route, to, intervalM, openedAtMs);
  }, [id, route, endLatitude, endLongitude, intervalM, openedAtMs]);
  const trail = planned ?? stored;
  const destination = planned ? "end" : chosenEnd;
  return useMemo(
    () => (trail && hasGuidanceTrail(trail.points) ? { trail, destination, route } : null),
    [trail, destination, route],
  );
}
