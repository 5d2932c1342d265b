import { useState } from "react";
import { Keyboard } from "react-native";
import {
  CONTENT_SNAPS,
  contentSnaps,
  LIST_SNAPS,
  listSnaps,
  type SearchLayout,
} from "@/search/layout";
import { PLACE_SUGGESTION_ROW_MIN_HEIGHT } from "@/search/place/PlaceSuggestionRow";

/** A list of places, one of them, or what is neither and takes the room it needs. */
type SheetMode = "list" | "place" | "fit";

/** Heights assumed until the content has been measured. */
const FIRST_HEIGHTS = { place: 240, fit: PLACE_SUGGESTION_ROW_MIN_HEIGHT };

/** From this snap on there is room for the keyboard. */
const KEYBOARD_FROM = {
  list: LIST_SNAPS.full,
  place: CONTENT_SNAPS.peek,
  fit: CONTENT_SNAPS.content,
};

/** Where the sheet rests in each of its modes. */
export function useSheetRest(layout: SearchLayout, mode: SheetMode) {
  const [indexes, setIndexes] = useState<Record<SheetMode, number>>({
    list: LIST_SNAPS.full,
    place: CONTENT_SNAPS.content,
    fit: CONTENT_SNAPS.content,
  });
  const [heights, setHeights] = useState(FIRST_HEIGHTS);
  const moveTo = (next: Partial<Record<SheetMode, number>>) =>
    setIndexes((now) => ({ ...now, ...next }));
  return {
    snapPoints: mode === "list" ? listSnaps(layout) : contentSnaps(layout, heights[mode]),
    index: indexes[mode],
    moveTo,
    /** After a drag. */
    onIndexChange(index: number) {
      moveTo({ [mode]: index });
      if (index < KEYBOARD_FROM[mode]) Keyboard.dismiss();
    },
    onContentHeight(height: number) {
      if (mode !== "list") setHeights((now) => ({ ...now, [mode]: Math.ceil(height) }));
    },
  };
}
