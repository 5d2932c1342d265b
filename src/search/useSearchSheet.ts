import { type ComponentRef, type RefObject, useEffect, useEffectEvent, useState } from "react";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { shownLocation } from "@/location/shownLocation";
import { hapticTabSwitch } from "@/theme/haptics";
import type { TextInput } from "@/ui/text/Text";
import { useScreenReader } from "@/ui/useScreenReader";
import { CONTENT_SNAPS, LIST_SNAPS } from "./layout";
import type { SearchMapHandle } from "./map/useSearchCamera";
import { HERE_KEY, type Place } from "./place/place";
import { useSearchLayout } from "./useSearchLayout";
import { useSheetSnaps } from "./useSheetSnaps";

/** A place farther away is framed without the user. */
const MAX_FRAMED_DISTANCE_M = 200_000;

function withUser(place: Place): LatLng[] {
  const user = shownLocation();
  return user && distanceBetween(user, place) < MAX_FRAMED_DISTANCE_M ? [place, user] : [place];
}

interface Options {
  field: RefObject<ComponentRef<typeof TextInput> | null>;
  map: RefObject<SearchMapHandle | null>;
  /** Whether the sheet lists results. */
  hasList: boolean;
  /** Height of the favourites; 0 while they are hidden. */
  stripHeight: number;
  /** The user's place; null while it is unknown. */
  here: Place | null;
}

/** The selected place, and the sheet with its details or the list. */
export function useSearchSheet({ field, map, hasList, stripHeight, here }: Options) {
  const [chosen, setSelected] = useState<Place | null>(null);
  const selected = chosen?.key === HERE_KEY ? here : chosen;
  const frame = useSearchLayout(selected ? 0 : stripHeight);
  const { layout } = frame;
  const snaps = useSheetSnaps(layout, selected ? "place" : hasList ? "list" : "fit");

  // Screen readers need the whole list: they don't reach rows below the window.
  const hasScreenReader = useScreenReader();
  const isHalfEnough = layout.columnWidth === null && !hasScreenReader;
  const lowerList = () => snaps.moveTo({ list: isHalfEnough ? LIST_SNAPS.half : LIST_SNAPS.full });

  /** Selects a place by its marker. The list keeps its height. */
  function selectPlace(place: Place) {
    hapticTabSwitch();
    // Otherwise the field gets the focus back when another screen closes.
    field.current?.blur();
    snaps.moveTo({ place: CONTENT_SNAPS.content });
    setSelected(place);
  }

  const placeHeight = snaps.snapPoints[CONTENT_SNAPS.content]!;
  const frameSelected = useEffectEvent(() => {
    if (selected) map.current?.fit(withUser(selected), placeHeight);
  });
  useEffect(() => frameSelected(), [selected, placeHeight]);

  return {
    ...frame,
    snaps,
    /** The list lies over the whole map. */
    coversMap:
      !selected && hasList && layout.columnWidth === null && snaps.index === LIST_SNAPS.full,
    selected,
    selectPlace,
    /** Selects a place from the list or the favourites. */
    openPlace(place: Place) {
      selectPlace(place);
      lowerList();
    },
    closePlace: () => setSelected(null),
    /** Moves the list to half the window, so that the map shows. */
    lowerList,
    /** Closes the place and shows the whole list. */
    raiseList() {
      setSelected(null);
      snaps.moveTo({ list: LIST_SNAPS.full });
    },
  };
}
