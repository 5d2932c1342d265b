import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { getDistance } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { LngLat } from "@/platform/map/types";

/** Least distance between the user and the map's centre for the recenter button to show. */
const RECENTER_MIN_DRIFT_M = 25;

/** Distance from the user to the map's centre; null below the least distance. */
function driftOf(user: LatLng | null, center: LngLat | null): number | null {
  if (!user || !center) return null;
  const awayM = getDistance(user.latitude, user.longitude, center[1], center[0]);
  return awayM > RECENTER_MIN_DRIFT_M ? awayM : null;
}

/** The map's settled centre, and whether to offer the recenter button. */
export function useRecenterOffer(user: LatLng | null) {
  const [center, setCenter] = useState<LngLat | null>(null);
  const onCenterChange = useCallback((next: LngLat, settled: boolean) => {
    if (settled) setCenter((now) => (now?.[0] === next[0] && now[1] === next[1] ? now : next));
  }, []);
  const driftM = driftOf(user, center);
  return { center, driftM, showRecenter: driftM !== null, onCenterChange };
}

/** Only whether a map rests away from the user: who moves it about has nothing drawn anew. */
export function useRestsAway(user: LatLng | null) {
  const center = useRef<LngLat | null>(null);
  const [isAway, setAway] = useState(false);
  const look = useEffectEvent(() => setAway(driftOf(user, center.current) !== null));
  useEffect(() => look(), [user]);
  function onCenterChange(next: LngLat, settled: boolean) {
    if (!settled) return;
    center.current = next;
    setAway(driftOf(user, next) !== null);
  }
  return { isAway, onCenterChange };
}
