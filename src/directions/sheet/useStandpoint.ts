import { useEffect, useReducer, useState } from "react";
import { positionAgeMs } from "@/location/positionAge";
import { useAppStore } from "@/store/appStore";
import { asShown } from "@/store/staged";
import type { SharedUserLocation } from "@/store/types";

const LOCATION_WAIT_MS = 10_000;
/** An older position may be in another town. */
const MAX_AGE_MS = 600_000;

/** Whether routes may start at the last position. An old one counts after waiting for a new one. */
export function isStandpoint(position: SharedUserLocation | null, hasWaited: boolean): boolean {
  return position !== null && (hasWaited || positionAgeMs(position) <= MAX_AGE_MS);
}

export function useStandpoint(isLocationOff: boolean) {
  const [hasWaited, setWaited] = useState(false);
  const isKnown = useAppStore((state) =>
    isStandpoint(asShown(state).sharedUserLocation, hasWaited),
  );
  const [isFound, setFound] = useState(isKnown);
  const [tries, retry] = useReducer((before: number) => before + 1, 0);
  if (!isFound && isKnown) setFound(true);

  const isWaiting = !isFound && !isLocationOff;
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setWaited(true), LOCATION_WAIT_MS);
    return () => {
      clearTimeout(timer);
      setWaited(false);
    };
  }, [isWaiting, tries]);
  return { isFound, hasWaited, retry };
}
