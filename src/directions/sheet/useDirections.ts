import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import { createDirectionsLoader, type DirectionsLoader, idleStates } from "@/directions/loader";
import { fetchRoute } from "@/directions/service/fetchRoute";
import type { LatLng, TravelMode } from "@/geo/types";
import { isElsewhere, type Origin } from "./useStandpoint";

/**
 * Loads the routes to a place from the first known position. It can be minutes old, so they are loaded
 * once more if the next position is elsewhere. Later movements don't reload them.
 */
export function useDirections(target: LatLng | null, origin: Origin | null, enabled: boolean) {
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

  /** Origin of the first routes; null once the next position was compared with it. */
  const firstOrigin = useRef<Origin | null>(null);
  const load = useEffectEvent(() => {
    if (!loader.current || !origin || !target) return;
    const isNew = loader.current.getStates().walking.status === "idle";
    const before = firstOrigin.current;
    firstOrigin.current = isNew ? origin : null;
    if (isNew || (before && isElsewhere(before, origin))) loader.current.load(origin, target);
  });
  useEffect(() => load(), [origin, isActive, latitude, longitude]);

  const retry = useCallback((mode: TravelMode) => loader.current?.retry(mode), []);
  return { states, retry };
}
