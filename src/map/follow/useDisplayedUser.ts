import { useEffect, useMemo, useState } from "react";
import { buildPathIndex } from "@/geo/trail/trailPath";
import type { TrailEnd } from "@/geo/trail/trailProjection";
import type { LatLng, TravelMode } from "@/geo/types";
import { AS_REPORTED, type DisplayedUser, followUser } from "./followUser";

interface Options {
  /** The trail or route that is followed; compared by identity. */
  points: readonly LatLng[];
  dest: TrailEnd | null;
  travelMode: TravelMode | null;
  /** Vehicles are shown on the line. */
  snap: boolean;
  /** They move on between the fixes. */
  smooth: boolean;
}

export function useDisplayedUser({
  points,
  dest,
  travelMode,
  snap,
  smooth,
}: Options): DisplayedUser {
  const mode = travelMode === "walking" ? null : travelMode;
  const snapTo = useMemo(
    () =>
      snap && mode && dest && points.length >= 2
        ? { mode, line: { points, dest, pathIndex: buildPathIndex(points) } }
        : null,
    [snap, mode, dest, points],
  );
  const [user, setUser] = useState(AS_REPORTED);
  useEffect(
    () => (snapTo || smooth ? followUser({ snapTo, smooth }, setUser) : undefined),
    [snapTo, smooth],
  );
  return snapTo || smooth ? user : AS_REPORTED;
}
