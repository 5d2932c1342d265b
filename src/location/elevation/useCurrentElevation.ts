/*
 * Keeps the elevation for the user's shared position in component state, fed by `followElevation`.
 * A second effect holds a barometer subscription for as long as there is a position. The lookup
 * restarts when the position, rounded to three decimals, changes.
 */
import { useNavigation } from "expo-router";
import { useEffect, useRef, useState } from "react";
import { shownLocation } from "@/location/shownLocation";
import { getAppState } from "@/platform/appState";
import { subscribeBarometer } from "@/sensors/barometer";
import { useAppStore } from "@/store/appStore";
import { type CurrentElevation, followElevation, type LookupMemory } from "./currentElevation";

/** Altitude at the user's position: looked up, and updated by the barometer in between. */
export function useCurrentElevation(): CurrentElevation | null {
  // A new lookup about every 100 m.
  const cell = useAppStore(({ sharedUserLocation: at }) =>
    at ? `${at.latitude.toFixed(3)},${at.longitude.toFixed(3)}` : null,
  );
  // A ref, so that the same memory object is handed to `followElevation` after each change of
  // cell.
  const memory = useRef<LookupMemory>({ last: null });
  const navigation = useNavigation();
  const [elevation, setElevation] = useState<CurrentElevation | null>(null);
  const isLocated = cell !== null;

  // Depends on `isLocated`, not on `cell`: moving to the next cell keeps the subscription.
  useEffect(() => (isLocated ? subscribeBarometer() : undefined), [isLocated]);

  useEffect(() => {
    const place = shownLocation();
    if (cell === null || !place) return;
    const isSeen = () => navigation.isFocused() && getAppState() === "active";
    return followElevation(place, memory.current, setElevation, isSeen);
  }, [cell, navigation]);

  // The state isn't cleared when the position goes away, so the old value is hidden here.
  return isLocated ? elevation : null;
}
