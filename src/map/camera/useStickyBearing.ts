import { useEffect, useState } from "react";
import type { SharedValue } from "react-native-reanimated";
import { onFollowTick } from "@/map/follow/clock";

/** Less of a turn is a tremble of the hand. */
const STEP_DEG = 2;

function stickyBearing(headingDeg: number): number {
  // Where nobody knows the heading, north stays up.
  const reduced = (((headingDeg || 0) % 360) + 360) % 360;
  return Math.round(reduced / STEP_DEG) * STEP_DEG;
}

/** What is up on a map that turns with the user; null for one that doesn't. */
export function useStickyBearing(headingDeg: SharedValue<number>, active: boolean): number | null {
  const [bearing, setBearing] = useState(0);
  useEffect(() => {
    if (!active) return;
    const turn = () => setBearing(stickyBearing(headingDeg.get()));
    turn();
    return onFollowTick(turn);
  }, [active, headingDeg]);
  return active ? bearing : null;
}
