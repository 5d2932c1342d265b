/*
 * Gathers the pins of the shown groups and the rally members and has them placed around the user's
 * position within the chosen range. The result is memoized, so work is repeated only when one of
 * these inputs changes.
 */
import { useMemo } from "react";
import { useCompassPosition } from "@/compass/useCompassPosition";
import { pinsOfShownGroups } from "@/pins/filter/pinFilter";
import { usePinRangeM } from "@/pins/filter/usePinRangeM";
import { type AppStoreState, useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { type PlacedPins, placePins } from "./compassPins";
import { samePinsIgnoringFavorite } from "./samePins";
import { useCompassMembers } from "./useCompassMembers";

/**
 * One shared object, so the result keeps its identity while nothing is shown.
 */
const NOWHERE: PlacedPins = { compassPins: [], near: [], clusters: [] };

/**
 * Kept outside the hook: the selector must return the same array until a change matters for the
 * dial.
 */
let placeable: readonly Pin[] = [];

function selectPlaceable({ pins }: AppStoreState): readonly Pin[] {
  // After a change of favourites alone the older array stays, so `favorite` may be out of date in
  // the placed pins.
  if (!samePinsIgnoringFavorite(placeable, pins)) placeable = pins;
  return placeable;
}

/** The pins and rally members around the user that the settings show. */
export function usePlacedPins(): PlacedPins {
  const pins = useAppStore(selectPlaceable);
  const groups = useAppStore((state) => state.groups);
  const hiddenKeys = useAppStore((state) => state.hiddenCompassGroupIds);
  const showsPins = useAppStore((state) => state.showCompassPins);
  const rangeM = usePinRangeM();
  const members = useCompassMembers();
  const { userLocation, userAccuracyM } = useCompassPosition();
  return useMemo(() => {
    // The switch for pins hides the rally members as well.
    if (!userLocation || !showsPins) return NOWHERE;
    const shown = pinsOfShownGroups(pins, groups, hiddenKeys).map((pin) => ({
      pin,
      opacityScale: 1,
    }));
    return placePins([...shown, ...members], { ...userLocation, accuracyM: userAccuracyM }, rangeM);
  }, [pins, members, groups, hiddenKeys, showsPins, rangeM, userLocation, userAccuracyM]);
}
