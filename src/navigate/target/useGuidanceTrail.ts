import { useMemo, useState } from "react";
import { routeToTrail } from "@/directions/navRoute";
import type { DirectionsRoute } from "@/directions/service/types";
import type { TrailEnd } from "@/geo/trail/trailProjection";
import { useAppStore } from "@/store/appStore";
import type { Trail } from "@/store/types";
import { hasGuidanceTrail } from "./guidingTrail";
import { isMemberTarget, type NavigationTarget } from "./navigationTarget";

/** The trail or directions route that leads to the target. */
export interface GuidanceTrail {
  trail: Trail;
  /** The end of the trail to which the guidance leads. */
  destination: TrailEnd;
  /** The directions route that `trail` was made from; null for a recorded or drawn trail. */
  route: DirectionsRoute | null;
}

/** The directions route, else the pin's own trail; null if the arrow points straight to the target. */
export function useGuidanceTrail(
  target: NavigationTarget,
  route: DirectionsRoute | null,
): GuidanceTrail | null {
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
