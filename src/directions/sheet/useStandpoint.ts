import { useEffect, useReducer, useState } from "react";
import { distanceBetween } from "@/geo/geodesy";
import { MAX_POSITION_AGE_MS, positionAgeMs } from "@/location/positionAge";
import type { SharedUserLocation } from "@/store/types";

const LOCATION_WAIT_MS = 10_000;
/** More than people walk between two position updates. */
const MIN_MOVE_M = 30;

/** A position from which routes start. */
export type Origin = Pick<SharedUserLocation, "latitude" | "longitude" | "accuracy">;

/** Whether routes can start at the position. An old one is used if no newer one came in time. */
export function isStandpoint(position: SharedUserLocation | null, hasTimedOut: boolean): boolean {
  return position !== null && (hasTimedOut || positionAgeMs(position) <= MAX_POSITION_AGE_MS);
}

/** Whether a new position lies farther from the routes' origin than the accuracies explain. */
export function isElsewhere(origin: Origin, now: Origin): boolean {
  const explainedM = (origin.accuracy ?? 0) + (now.accuracy ?? 0);
  return distanceBetween(origin, now) > Math.max(explainedM, MIN_MOVE_M);
}

/** Waits for a position from which routes can start. */
export function useStandpoint(position: SharedUserLocation | null, isLocationOff: boolean) {
  const [hasTimedOut, setTimedOut] = useState(false);
  const isKnown = isStandpoint(position, hasTimedOut);
  const [isFound, setFound] = useState(isKnown);
  const [tries, retry] = useReducer((count: number) => count + 1, 0);
  if (!isFound && isKnown) setFound(true);

  const isWaiting = !isFound && !isLocationOff;
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setTimedOut(true), LOCATION_WAIT_MS);
    return () => {
      clearTimeout(timer);
      setTimedOut(false);
    };
  }, [isWaiting, tries]);
  return { isFound, hasTimedOut, retry };
}
