/*
 * Turns pull gestures on the sheet into a height and, on release, into a snap index. The decision
 * callback judges whether a pull moves the sheet or is left to the list. Grabbing stores an offset
 * that each move reads, so the grab has to come first. The release springs the shared height to a
 * snap and reports that index to React.
 */
import type { RefObject } from "react";
import { type SharedValue, useSharedValue, withSpring } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { SEARCH_SHEET_HEADER_HEIGHT } from "@/search/layout";
import { usePull } from "@/ui/sheet/usePull";
import {
  decideMapSheetDrag,
  draggedHeight,
  MAP_SHEET_HANDLE_AREA,
  settledIndex,
  SNAP_SPRING,
} from "./sheetMotion";

interface Sheet {
  panel: RefObject<unknown>;
  snapPoints: readonly number[];
  index: number;
  onIndexChange: (index: number) => void;
  visibleHeight: SharedValue<number>;
  scrollY: SharedValue<number>;
}

/** Drags the sheet between its snaps, on the UI thread. */
export function useMapSheetDrag(sheet: Sheet) {
  const { panel, snapPoints, index, onIndexChange, visibleHeight, scrollY } = sheet;
  /** The sheet's height plus the finger's movement, at the start of the drag. */
  const grabbedAt = useSharedValue(0);
  const scrolls = index === snapPoints.length - 1;
  return usePull({
    panel,
    decide: ({ dx, dy, startY }) => {
      "worklet";
      const isOnList = startY > MAP_SHEET_HANDLE_AREA + SEARCH_SHEET_HEADER_HEIGHT;
      return decideMapSheetDrag({ dx, dy, isOnList, scrolls, scrollY: scrollY.get() });
    },
    onGrab: (translationY) => {
      "worklet";
      // Adding the translation already made avoids a jump at the grab. At height 300 and
      // translation -10 this stores 290, and a move to -60 then asks for 290 + 60 = 350.
      grabbedAt.set(visibleHeight.get() + translationY);
    },
    onMove: (translationY) => {
      "worklet";
      visibleHeight.set(draggedHeight(grabbedAt.get() - translationY, snapPoints));
    },
    onRelease: (speedY) => {
      "worklet";
      const next = settledIndex(visibleHeight.get(), speedY, snapPoints);
      visibleHeight.set(withSpring(snapPoints[next]!, SNAP_SPRING));
      scheduleOnRN(onIndexChange, next);
    },
  });
}
