import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { createDirectionsLoader, type DirectionsLoader, idleStates } from "@/directions/loader";
import { fetchRoute } from "@/directions/service/fetchRoute";
import type { LatLng, TravelMode } from "@/geo/types";
import { accuracyNowM, isAccurate } from "@/location/positionAge";
import type { SharedUserLocation } from "@/store/types";

/** Loads the routes to a place from the first origin, and once more from the first accurate one. */
export function useDirections(
  target: LatLng | null,
  origin: SharedUserLocation | null,
  enabled: boolean,
) {
  const [states, setStates] = useState(idleStates);
  const loader = useRef<DirectionsLoader | null>(null);
  const isFinal = useRef(false);
  const latitude = target?.latitude;
  const longitude = target?.longitude;
  const isActive = enabled && latitude !== undefined && longitude !== undefined;
  useEffect(() => {
    if (!isActive) return;
    const current = createDirectionsLoader(fetchRoute, setStates);
    loader.current = current;
    isFinal.current = false;
    return () => {
      current.cancel();
      loader.current = null;
      setStates(idleStates());
    };
  }, [isActive, latitude, longitude]);

  const load = useEffectEvent(() => {
    if (!loader.current || !origin || !target || isFinal.current) return;
    isFinal.current = isAccurate(accuracyNowM(origin));
    const isFirst = loader.current.getStates().walking.status === "idle";
    if (isFirst || isFinal.current) loader.current.load(origin, target);
  });
  useEffect(() => load(), [origin, isActive, latitude, longitude]);

  const retry = useCallback((mode: TravelMode) => loader.current?.retry(mode), []);
  return { states, retry };
}
