import { useEffect, useRef, useState } from "react";
import { shownLocation } from "@/location/shownLocation";
import { subscribeBarometer } from "@/sensors/barometer";
import { useAppStore } from "@/store/appStore";
import { type CurrentElevation, followElevation, type LastLookup } from "./currentElevation";

/** The terrain altitude at the user's position, carried on by the barometer between lookups. */
export function useCurrentElevation(): CurrentElevation | null {
  // About a hundred metres: a walk looks the altitude up now and then, not with every step.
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
