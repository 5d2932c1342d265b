import { useEffect, useMemo, useState } from "react";
import { buildPathIndex } from "@/geo/trail/trailPath";
import type { TrailEnd } from "@/geo/trail/trailProjection";
import type { LatLng, TravelMode } from "@/geo/types";
import { type DisplayedUser, followUser, RAW_POSITION } from "./followUser";

interface Options {
  /** The trail or route that is followed; compared by identity. */
  points: readonly LatLng[];
  dest: TrailEnd | null;
  travelMode: TravelMode | null;
  /** Whether vehicles snap to the route. */
  snap: boolean;
  /** Whether the motion model moves the user between fixes. */
  smooth: boolean;
}

/** Where to show the user on the map and where to centre the follow camera. */
export function useDisplayedUser({
  points,
  dest,
  travelMode,
  snap,
  smooth,
}: Options): DisplayedUser {
  const mode = travelMode === "walking" ? null : travelMode;
  const route = useMemo(
    () =>
      snap && mode && dest && points.length >= 2
        ? { points, pathIndex: buildPathIndex(points), dest, mode }
        : null,
    [snap, mode, dest, points],
  );
  const [user, setUser] = useState(RAW_POSITION);
  useEffect(
    () => (route || smooth ? followUser({ route, smooth }, setUser) : undefined),
    [route, smooth],
  );
  return route || smooth ? user : RAW_POSITION;
}
