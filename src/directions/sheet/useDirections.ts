import { useCallback, useEffect, useEffectEvent, useRef, useState } from "react";
import {
  createDirectionsLoader,
  type DirectionsLoader,
  type DirectionsState,
  idleStates,
} from "@/directions/loader";
import { fetchRoute } from "@/directions/service/fetchRoute";
import { TRAVEL_MODES } from "@/directions/service/types";
import { isRough } from "@/geo/accuracy";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng, TravelMode } from "@/geo/types";
import { accuracyNowM } from "@/location/positionAge";
import type { SharedUserLocation } from "@/store/types";

/** Keeps the route of each mode visible while the next one loads. */
function withOldRoutes(next: DirectionsState, shown: DirectionsState): DirectionsState {
  const merged = { ...next };
  for (const mode of TRAVEL_MODES) {
    const isReplaced = next[mode].status === "loading" && shown[mode].status === "loaded";
    if (isReplaced) merged[mode] = shown[mode];
  }
  return merged;
}

/**
 * Loads the routes from the user's position to a place. If that position was rough, loads them again when
 * the user turns out to be elsewhere, and a last time from the first position that isn't rough.
 */
export function useDirections(
  target: LatLng | null,
  origin: SharedUserLocation | null,
  enabled: boolean,
) {
  const [states, setStates] = useState(idleStates);
  const loader = useRef<DirectionsLoader | null>(null);
  /** Start of the last requested routes, with the accuracy that the position had at that time. */
  const start = useRef<{ at: LatLng; errorM: number } | null>(null);
  const latitude = target?.latitude;
  const longitude = target?.longitude;
  const isActive = enabled && latitude !== undefined && longitude !== undefined;
  useEffect(() => {
    if (!isActive) return;
    const current = createDirectionsLoader(fetchRoute, (next) =>
      setStates((shown) => withOldRoutes(next, shown)),
    );
    loader.current = current;
    start.current = null;
    return () => {
      current.cancel();
      loader.current = null;
      setStates(idleStates());
    };
  }, [isActive, latitude, longitude]);

  const load = useEffectEvent(() => {
    if (!loader.current || !origin || !target) return;
    const errorM = accuracyNowM(origin) ?? 0;
    const last = start.current;
    if (last && !isRough(last.errorM)) return;
    const isNearLast = last && distanceBetween(last.at, origin) <= last.errorM + errorM;
    if (isNearLast && isRough(errorM)) return;
    start.current = { at: origin, errorM };
    loader.current.load(origin, target);
  });
  useEffect(() => load(), [origin, isActive, latitude, longitude]);

  const retry = useCallback((mode: TravelMode) => loader.current?.retry(mode), []);
  return { states, retry };
}
