import { useEffect, useEffectEvent, useState } from "react";
import { accuracyNowM, positionAgeMs } from "@/location/positionAge";
import { usePositionEachSecond } from "@/location/usePositionEachSecond";
import type { SharedUserLocation } from "@/store/types";
import { useAppActive } from "@/ui/useAppActive";

const LOCATION_WAIT_MS = 10_000;
/** Less accurate positions come from the mobile network or are more than a minute old. */
const MAX_ERROR_M = 100;

/** Whether a position is accurate enough for the start of a route. An unknown accuracy counts as good. */
export function isStandpoint(position: SharedUserLocation): boolean {
  // `accuracyNowM` assumes no movement for the first 20 s, in which a train covers a kilometre.
  const movedM = (positionAgeMs(position) / 1000) * (position.speed ?? 0);
  return Math.max(accuracyNowM(position) ?? 0, movedM) <= MAX_ERROR_M;
}

/** Waits for a position from which routes can start. After 10 s, any known position will do. */
export function useStandpoint(position: SharedUserLocation | null, isLocationOff: boolean) {
  const [wasFound, setFound] = useState(false);
  const [hasTimedOut, setTimedOut] = useState(false);
  const isFound = position !== null && (wasFound || isStandpoint(position));
  if (isFound !== wasFound) setFound(isFound);

  // When the user returns to the app, the last position can be minutes old: the wait begins again.
  const isAppActive = useAppActive();
  const isSought = !isFound && !isLocationOff && isAppActive;
  usePositionEachSecond(isSought);
  if (hasTimedOut && (position || !isSought)) setTimedOut(false);

  const isWaiting = isSought && !hasTimedOut;
  const giveUp = useEffectEvent(() => (position ? setFound(true) : setTimedOut(true)));
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => giveUp(), LOCATION_WAIT_MS);
    return () => clearTimeout(timer);
  }, [isWaiting]);
  return { isFound, hasTimedOut, retry: () => setTimedOut(false) };
}
