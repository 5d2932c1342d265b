import { useEffect, useReducer, useState } from "react";
import type { DirectionsRoute } from "@/directions/service/types";
import type { TrailElevation } from "@/geo/types";
import { buildRouteElevation, cachedElevation } from "./routeElevation";

export type RouteElevationState =
  | { status: "idle" | "building" | "failed" }
  | { status: "ready"; elevation: TrailElevation };

interface Outcome {
  route: DirectionsRoute;
  /** Null if the lookup failed. */
  elevation: TrailElevation | null;
}

/** The elevation profile of a route. A lookup goes on when another route is shown. */
export function useRouteElevation(route: DirectionsRoute | null) {
  const [retries, retry] = useReducer((count: number) => count + 1, 0);
  const [last, setLast] = useState<Outcome | null>(null);
  const outcome = last?.route === route ? last : null;
  const elevation = outcome?.elevation ?? (route && cachedElevation(route));
  const hasElevation = Boolean(elevation);
  useEffect(() => {
    if (!route || hasElevation) return;
    let isCancelled = false;
    const settle = (found: TrailElevation | null) => {
      if (!isCancelled) setLast({ route, elevation: found });
    };
    buildRouteElevation(route).then(settle, () => settle(null));
    return () => {
      isCancelled = true;
      // Forgets a failure, so that the next lookup shows as building and not as failed.
      setLast((before) => (before?.elevation ? before : null));
    };
  }, [route, hasElevation, retries]);

  function stateNow(): RouteElevationState {
    if (!route) return { status: "idle" };
    if (elevation) return { status: "ready", elevation };
    return { status: outcome ? "failed" : "building" };
  }
  return { state: stateNow(), retry };
}
