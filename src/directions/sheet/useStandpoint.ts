import { useEffect, useReducer, useState } from "react";
import { positionAgeMs, strayedM } from "@/location/standpoint";
import { useAppStore } from "@/store/appStore";

const PATIENCE_MS = 10_000;

/**
 * Whether there is a position to set out from. One from long ago may be in another town: a new one is
 * awaited before it counts.
 */
export function useStandpoint(isLocationOff: boolean) {
  const hasOld = useAppStore((state) => state.sharedUserLocation !== null);
  const hasNew = useAppStore(
    ({ sharedUserLocation: fix }) => fix !== null && strayedM(positionAgeMs(fix), fix.speed) === 0,
  );
  const [isFound, setFound] = useState(hasNew);
  const [hasWaited, setWaited] = useState(false);
  const [tries, retry] = useReducer((before: number) => before + 1, 0);
  if (!isFound && (hasNew || (hasOld && hasWaited))) setFound(true);

  const isWaiting = !isFound && !isLocationOff;
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setWaited(true), PATIENCE_MS);
    return () => {
      clearTimeout(timer);
      setWaited(false);
    };
  }, [isWaiting, tries]);
  return { isFound, hasWaited, retry };
}
