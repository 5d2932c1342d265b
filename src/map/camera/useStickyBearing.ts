import { useEffect, useState } from "react";
import type { SharedValue } from "react-native-reanimated";
import { onFollowTick } from "@/map/follow/clock";

/** Steps in which a course-up map turns, so that small heading noise doesn't move it. */
const STEP_DEG = 2;

function stickyBearing(headingDeg: number): number {
  // An unknown heading counts as north.
  const reduced = (((headingDeg || 0) % 360) + 360) % 360;
  return Math.round(reduced / STEP_DEG) * STEP_DEG;
}

/** Bearing of a course-up map; null while it isn't active. */
export function useStickyBearing(headingDeg: SharedValue<number>, active: boolean): number | null {
  const [bearing, setBearing] = useState(0);
  useEffect(() => {
    if (!active) return;
    const update = () => setBearing(stickyBearing(headingDeg.get()));
    update();
    return onFollowTick(update);
  }, [active, headingDeg]);
  return active ? bearing : null;
}
