import { useEffect, useReducer, useState } from "react";
import type { DirectionsRoute } from "@/directions/service/types";
import type { TrailElevation } from "@/geo/types";
import { buildRouteElevation, knownElevation } from "./routeElevation";

export type RouteElevationState =
  | { status: "building" | "failed" }
  | { status: "ready"; elevation: TrailElevation };

interface Outcome {
  route: DirectionsRoute;
  tries: number;
  /** Null for a lookup that failed. */
  elevation: TrailElevation | null;
}

/** The ground along a route. A lookup that nobody waits for any more is finished all the same. */
export function useRouteElevation(route: DirectionsRoute) {
  const [tries, retry] = useReducer((before: number) => before + 1, 0);
  const [last, setLast] = useState<Outcome | null>(null);
  const outcome = last?.route === route ? last : null;
  const elevation = outcome?.elevation ?? knownElevation(route);
  const isKnown = elevation !== undefined;
  useEffect(() => {
    if (isKnown) return;
    let isGone = false;
    const settle = (found: TrailElevation | null) => {
      if (!isGone) setLast({ route, tries, elevation: found });
    };
    buildRouteElevation(route).then(settle, () => settle(null));
    return () => {
      isGone = true;
    };
  }, [route, isKnown, tries]);
  const state: RouteElevationState = elevation
    ? { status: "ready", elevation }
    : { status: outcome?.tries === tries ? "failed" : "building" };
  return { state, retry };
}
