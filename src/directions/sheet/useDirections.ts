import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { createDirectionsLoader, type DirectionsLoader, idleStates } from "@/directions/loader";
import { fetchRoute } from "@/directions/service/fetchRoute";
import type { LatLng, TravelMode } from "@/geo/types";

/** Loads the routes to a place from the first origin. Later movements don't reload them. */
export function useDirections(target: LatLng | null, origin: LatLng | null, enabled: boolean) {
  const [states, setStates] = useState(idleStates);
  const loader = useRef<DirectionsLoader | null>(null);
  const latitude = target?.latitude;
  const longitude = target?.longitude;
  const isActive = enabled && latitude !== undefined && longitude !== undefined;
  useEffect(() => {
    if (!isActive) return;
    const current = createDirectionsLoader(fetchRoute, setStates);
    loader.current = current;
    return () => {
      current.cancel();
      loader.current = null;
      setStates(idleStates());
    };
  }, [isActive, latitude, longitude]);

  const load = useEffectEvent(() => {
    if (!loader.current || !origin || !target) return;
    if (loader.current.getStates().walking.status === "idle") loader.current.load(origin, target);
  });
  const hasOrigin = origin !== null;
  useEffect(() => load(), [hasOrigin, isActive, latitude, longitude]);

  const retry = useCallback((mode: TravelMode) => loader.current?.retry(mode), []);
  return { states, retry };
}
