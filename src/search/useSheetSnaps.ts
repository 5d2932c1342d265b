import { useState } from "react";
import { Keyboard } from "react-native";
import { CONTENT_SNAPS, contentSnaps, LIST_SNAPS, listSnaps, type SearchLayout } from "./layout";
import { PLACE_SUGGESTION_ROW_MIN_HEIGHT } from "./place/PlaceSuggestionRow";

/** "fit" is for everything but a list or a place. */
type SheetMode = "list" | "place" | "fit";

/** Height of a place's details until they are measured. */
const SEARCH_PLACE_DETAIL_HEIGHT = 240;

/** A drag to a snap below this one closes the keyboard. */
const KEYBOARD_MIN_SNAP: Record<SheetMode, number> = {
  list: LIST_SNAPS.full,
  place: CONTENT_SNAPS.peek,
  fit: CONTENT_SNAPS.content,
};

/** The snaps of the sheet. Each mode keeps its own index. */
export function useSheetSnaps(layout: SearchLayout, mode: SheetMode) {
  const [indexes, setIndexes] = useState<Record<SheetMode, number>>({
    list: LIST_SNAPS.full,
    place: CONTENT_SNAPS.content,
    fit: CONTENT_SNAPS.content,
  });
  const [heights, setHeights] = useState({
    place: SEARCH_PLACE_DETAIL_HEIGHT,
    fit: PLACE_SUGGESTION_ROW_MIN_HEIGHT,
  });
  const moveTo = (next: Partial<Record<SheetMode, number>>) =>
    setIndexes((now) => ({ ...now, ...next }));
  return {
    snapPoints: mode === "list" ? listSnaps(layout) : contentSnaps(layout, heights[mode]),
    index: indexes[mode],
    moveTo,
    /** Called after a drag. */
    onIndexChange(index: number) {
      moveTo({ [mode]: index });
      if (index < KEYBOARD_MIN_SNAP[mode]) Keyboard.dismiss();
    },
    onContentHeight(height: number) {
      if (mode !== "list") setHeights((now) => ({ ...now, [mode]: Math.ceil(height) }));
    },
  };
}
