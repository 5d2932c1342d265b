import { useIsFocused } from "expo-router/react-navigation";
import { useMemo } from "react";
import type { LatLng } from "@/geo/types";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import type { SharedUserLocation } from "@/store/types";
import { isSameDisplayedLocation, quantizedPosition } from "./displayedLocation";

let displayed: SharedUserLocation | null = null;

function selectDisplayed({ sharedUserLocation }: AppStoreState): SharedUserLocation | null {
  if (!isSameDisplayedLocation(displayed, sharedUserLocation)) displayed = sharedUserLocation;
  return displayed;
}

const isNeverChanged = () => true;

/** A value of the store that stays as it is while the screen is covered, so that nothing is drawn. */
function useWhileFocused<Selected>(select: (state: AppStoreState) => Selected): Selected {
  return useAppStore(select, useIsFocused() ? Object.is : isNeverChanged);
}

/** The position for screens; the same object until it would look different. */
export function useDisplayedLocation(): SharedUserLocation | null {
  return useWhileFocused(selectDisplayed);
}

/** Where lists measure from to sort by distance: also an old position, so that they keep their order. */
export function useSortOrigin(): SharedUserLocation | null {
  return useWhileFocused((state) => selectDisplayed(state) ?? state.oldUserLocation);
}

/** Accuracy of the position in whole metres; null while disabled or unknown. */
export function useGpsAccuracyM(enabled: boolean): number | null {
  return useAppStore(({ sharedUserLocation }) =>
    enabled && sharedUserLocation?.accuracy != null
      ? Math.round(sharedUserLocation.accuracy)
      : null,
  );
}

/** The position for map and trail views, rounded to the grid. */
export function useTrailMapUserLocation(): {
  userLocation: LatLng | null;
  userAccuracyM: number | null;
} {
  const position = useWhileFocused(({ sharedUserLocation }) =>
    sharedUserLocation ? quantizedPosition(sharedUserLocation) : null,
  );
  const userLocation = useMemo(() => {
    if (position === null) return null;
    const [latitude = 0, longitude = 0] = position.split(",").map(Number);
    return { latitude, longitude };
  }, [position]);
  return { userLocation, userAccuracyM: useGpsAccuracyM(true) };
}
