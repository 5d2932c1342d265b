import { useCallback, useState } from "react";
import { getDistance } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";

/** So far from the middle of the map the user may want to be back in it. */
export const RECENTER_MIN_DRIFT_M = 25;

type Center = readonly [longitude: number, latitude: number];

export function driftM(user: LatLng | null, center: Center | null): number | null {
  return user && center && getDistance(user.latitude, user.longitude, center[1], center[0]);
}

/** Where the map came to rest, and whether that is away from the user. */
export function useRecenterOffer(user: LatLng | null) {
  const [center, setCenter] = useState<Center | null>(null);
  const onCenterSettle = useCallback((next: Center) => {
    setCenter((now) => (now && now[0] === next[0] && now[1] === next[1] ? now : next));
  }, []);
  const onCenterChange = useCallback(
    (next: Center, settled: boolean) => settled && onCenterSettle(next),
    [onCenterSettle],
  );
  const drift = driftM(user, center);
  return {
    showRecenter: drift !== null && drift > RECENTER_MIN_DRIFT_M,
    onCenterSettle,
    onCenterChange,
  };
}
