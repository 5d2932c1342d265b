import { useEffect, useEffectEvent, useRef, useState } from "react";
import { getDistance } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import type { LngLat } from "@/platform/map/types";

/** The recenter button shows when the map's centre is farther than this from the user. */
export const RECENTER_MIN_DRIFT_M = 25;

/** Distance from the user to the map's centre; null up to `RECENTER_MIN_DRIFT_M`. */
export function recenterDriftM(user: LatLng | null, center: LngLat | null): number | null {
  if (!user || !center) return null;
  const driftM = getDistance(user.latitude, user.longitude, center[1], center[0]);
  return driftM > RECENTER_MIN_DRIFT_M ? driftM : null;
}

/** Whether to offer the recenter button. Its owner renders only when the answer changes. */
export function useRecenterOffer(user: LatLng | null) {
  const center = useRef<LngLat | null>(null);
  const [showRecenter, setShowRecenter] = useState(false);
  const update = useEffectEvent(() =>
    setShowRecenter(recenterDriftM(user, center.current) !== null),
  );
  useEffect(() => update(), [user]);
  function onCenterSettle(settledCenter: LngLat) {
    center.current = settledCenter;
    setShowRecenter(recenterDriftM(user, settledCenter) !== null);
  }
  return {
    showRecenter,
    onCenterSettle,
    onCenterChange(next: LngLat, settled: boolean) {
      if (settled) onCenterSettle(next);
    },
  };
}
