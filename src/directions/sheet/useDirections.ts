import { useCallback, useEffect, useRef, useState } from "react";
import { createDirectionsLoader, idleStates } from "@/directions/loader";
import { fetchRoute } from "@/directions/service/fetchRoute";
import type { LatLng, TravelMode } from "@/geo/types";
import { shownLocation } from "@/location/shownLocation";

/** Routes to a place, from where the user is when they are first wanted. */
export function useDirections({ latitude, longitude }: LatLng, isWanted: boolean) {
  const [states, setStates] = useState(idleStates);
  const loader = useRef<ReturnType<typeof createDirectionsLoader> | null>(null);
  useEffect(() => {
    const current = createDirectionsLoader(fetchRoute, setStates);
    loader.current = current;
    return () => {
      current.cancel();
      loader.current = null;
      setStates(idleStates());
    };
  }, [latitude, longitude]);

  useEffect(() => {
    const origin = shownLocation();
    const isNew = loader.current?.getStates().walking.status === "idle";
    if (isWanted && isNew && origin) loader.current?.load(origin, { latitude, longitude });
  }, [isWanted, latitude, longitude]);

  const retry = useCallback((mode: TravelMode) => loader.current?.retry(mode), []);
  return { states, retry };
}
