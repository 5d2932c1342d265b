import { useEffect, useRef, useState } from "react";
import { shownLocation } from "@/location/shownLocation";
import { subscribeBarometer } from "@/sensors/barometer";
import { useAppStore } from "@/store/appStore";
import { type CurrentElevation, followElevation, type LastLookup } from "./currentElevation";

/** Altitude at the user's position: looked up, and updated by the barometer in between. */
export function useCurrentElevation(): CurrentElevation | null {
  // A new lookup about every 100 m.
  const cell = useAppStore(({ sharedUserLocation: at }) =>
    at ? `${at.latitude.toFixed(3)},${at.longitude.toFixed(3)}` : null,
  );
  const memory = useRef<{ last: LastLookup | null }>({ last: null });
  const [elevation, setElevation] = useState<CurrentElevation | null>(null);
  const isLocated = cell !== null;

  useEffect(() => (isLocated ? subscribeBarometer() : undefined), [isLocated]);

  useEffect(() => {
    const place = shownLocation();
    if (cell === null || !place) return;
    return followElevation(place, memory.current, setElevation);
  }, [cell]);

  return isLocated ? elevation : null;
}
