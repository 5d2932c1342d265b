import { useMemo } from "react";
import { useCompassPosition } from "@/compass/useCompassPosition";
import { pinsOfShownGroups } from "@/pins/filter/pinFilter";
import { usePinRangeM } from "@/pins/filter/usePinRangeM";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { useCompassMembers } from "./useCompassMembers";
import { type PlacedPins, placePins } from "./compassPins";
import { samePinsIgnoringFavorite } from "./samePins";

const NOWHERE: PlacedPins = { dial: [], near: [], clusters: [] };

let placeable: readonly Pin[] = [];

function selectPlaceable({ pins }: AppStoreState): readonly Pin[] {
  if (!samePinsIgnoringFavorite(placeable, pins)) placeable = pins;
  return placeable;
}

/** The pins and people around the user, as the settings let them show. */
export function usePlacedPins(): PlacedPins {
  const pins = useAppStore(selectPlaceable);
  const groups = useAppStore((state) => state.groups);
  const hiddenKeys = useAppStore((state) => state.hiddenCompassGroupIds);
  const showsPins = useAppStore((state) => state.showCompassPins);
  const rangeM = usePinRangeM();
  const members = useCompassMembers();
  const { userLocation, userAccuracyM } = useCompassPosition();
  return useMemo(() => {
    if (!userLocation || !showsPins) return NOWHERE;
    const shown = [...pinsOfShownGroups(pins, groups, hiddenKeys), ...members];
    return placePins(shown, { ...userLocation, accuracyM: userAccuracyM }, rangeM);
  }, [pins, members, groups, hiddenKeys, showsPins, rangeM, userLocation, userAccuracyM]);
}
