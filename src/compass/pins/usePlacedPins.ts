import { useMemo } from "react";
import { compassPinRangeMeters } from "@/geo/compassPinRange";
import { useTrailMapUserLocation } from "@/location/useUserLocation";
import { pinsOfShownGroups } from "@/pins/filter/pinFilter";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { useUnits } from "@/ui/useUnits";
import { type PlacedPins, placePins } from "./compassPins";
import { samePinsIgnoringFavorite } from "./samePins";

const NOWHERE: PlacedPins = { dial: [], near: [], clusters: [] };

let placeable: readonly Pin[] = [];

function selectPlaceable({ pins }: AppStoreState): readonly Pin[] {
  if (!samePinsIgnoringFavorite(placeable, pins)) placeable = pins;
  return placeable;
}

/** The pins around the user, as the settings let them show. */
export function usePlacedPins(): PlacedPins {
  const pins = useAppStore(selectPlaceable);
  const groups = useAppStore((state) => state.groups);
  const hiddenKeys = useAppStore((state) => state.hiddenCompassGroupIds);
  const showsPins = useAppStore((state) => state.showCompassPins);
  const rangeM = compassPinRangeMeters(
    useAppStore((state) => state.compassPinRangeM),
    useUnits().system,
  );
  const { userLocation, userAccuracyM } = useTrailMapUserLocation();
  return useMemo(() => {
    if (!userLocation || !showsPins) return NOWHERE;
    const shown = pinsOfShownGroups(pins, groups, hiddenKeys);
    return placePins(shown, { ...userLocation, accuracyM: userAccuracyM }, rangeM);
  }, [pins, groups, hiddenKeys, showsPins, rangeM, userLocation, userAccuracyM]);
}
