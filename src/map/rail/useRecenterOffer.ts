import { useCallback, useState } from "react";
import { getDistance } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { LngLat } from "@/platform/map/types";

/** So far from the middle of the map the user may want to be back in it. */
const RECENTER_MIN_DRIFT_M = 25;

/** Where a map came to rest, and whether that is away from the user. */
export function useRecenterOffer(user: LatLng | null) {
  const [center, setCenter] = useState<LngLat | null>(null);
  const onCenterChange = useCallback((next: LngLat, settled: boolean) => {
    if (settled) setCenter((now) => (now?.[0] === next[0] && now[1] === next[1] ? now : next));
  }, []);
  const awayM =
    user && center ? getDistance(user.latitude, user.longitude, center[1], center[0]) : 0;
  const driftM = awayM > RECENTER_MIN_DRIFT_M ? awayM : null;
  return { center, driftM, showRecenter: driftM !== null, onCenterChange };
}
