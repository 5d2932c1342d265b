import { type ComponentRef, type RefObject, useEffect, useEffectEvent, useState } from "react";
import { shownLocation } from "@/location/shownLocation";
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { hapticTabSwitch } from "@/theme/haptics";
import type { TextInput } from "@/ui/text/Text";
import { useScreenReader } from "@/ui/useScreenReader";
import { CONTENT_SNAPS, LIST_SNAPS } from "./layout";
import type { SearchMapHandle } from "./map/useSearchCamera";
import type { Place } from "./place/place";
import { useSheetRest } from "./sheet/useSheetRest";
import { useSearchLayout } from "./useSearchLayout";

/** Farther away, the user isn't shown together with a place: the map would show neither. */
const SHOWN_TOGETHER_M = 200_000;

function withUser(place: Place): LatLng[] {
  const user = shownLocation();
  return user && distanceBetween(user, place) < SHOWN_TOGETHER_M ? [place, user] : [place];
}

interface Options {
  field: RefObject<ComponentRef<typeof TextInput> | null>;
  map: RefObject<SearchMapHandle | null>;
  /** The sheet has rows to list. */
  hasList: boolean;
  /** Height of the strip of favorites; 0 while it is hidden. */
  stripHeight: number;
}

/** The selected place, and the sheet that shows it or the list. */
export function useSearchSheet({ field, map, hasList, stripHeight }: Options) {
  const [selected, setSelected] = useState<Place | null>(null);
  const frame = useSearchLayout(selected ? 0 : stripHeight);
  const { layout } = frame;
  const rest = useSheetRest(layout, selected ? "place" : hasList ? "list" : "fit");

  // A screen reader doesn't reach rows below the window.
  const isReadAloud = useScreenReader();
  const isOverMap = layout.columnWidth === null;
  const showList = () =>
    rest.moveTo({ list: isOverMap && !isReadAloud ? LIST_SNAPS.half : LIST_SNAPS.full });

  function select(place: Place) {
    hapticTabSwitch();
    // A field that kept the focus would get it back with the next window that closes.
    field.current?.blur();
    rest.moveTo({ place: CONTENT_SNAPS.content });
    setSelected(place);
  }

  const placeTop = rest.snapPoints[CONTENT_SNAPS.content]!;
  const showSelected = useEffectEvent(() => {
    if (selected) map.current?.fit(withUser(selected), placeTop);
  });
  useEffect(() => showSelected(), [selected, placeTop]);

  return {
    ...frame,
    rest,
    selected,
    select,
    /** For places in the list, which then leaves room for the map when the place is closed. */
    selectListed(place: Place) {
      select(place);
      showList();
    },
    deselect: () => setSelected(null),
    showList,
    showWholeList() {
      setSelected(null);
      rest.moveTo({ list: LIST_SNAPS.full });
    },
  };
}
