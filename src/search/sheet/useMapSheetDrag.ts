import type { RefObject } from "react";
import { type SharedValue, useSharedValue, withSpring } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { SHEET_HANDLE_AREA, SHEET_HEADER_HEIGHT } from "@/search/layout";
import { usePull } from "@/ui/sheet/usePull";
import { OPEN_SPRING_CONFIG } from "@/ui/sheet/useSheetDrag";
import { decideMapSheetDrag, draggedHeight, settledIndex } from "./sheetMotion";

interface Sheet {
  panel: RefObject<unknown>;
  snapPoints: readonly number[];
  index: number;
  onIndexChange: (index: number) => void;
  /** Of what shows of the sheet, in px. */
  height: SharedValue<number>;
  scrollY: SharedValue<number>;
}

/** Lets a finger move the sheet between its snaps, all of it on the display thread. */
export function useMapSheetDrag(sheet: Sheet) {
  const { panel, snapPoints, index, onIndexChange, height, scrollY } = sheet;
  const grabbedAt = useSharedValue(0);
  const scrolls = index === snapPoints.length - 1;
  return usePull({
    panel,
    decide: ({ dx, dy, startY }) => {
      "worklet";
      const isOnList = startY > SHEET_HANDLE_AREA + SHEET_HEADER_HEIGHT;
      return decideMapSheetDrag({ dx, dy, isOnList, scrolls, scrollY: scrollY.get() });
    },
    onGrab: (translationY) => {
      "worklet";
      // The sheet stays where the finger takes hold of it, also while it is on its way.
      grabbedAt.set(height.get() + translationY);
    },
    onMove: (translationY) => {
      "worklet";
      height.set(draggedHeight(grabbedAt.get() - translationY, snapPoints));
    },
    onRelease: (speedY) => {
      "worklet";
      const next = settledIndex(height.get(), speedY, snapPoints);
      height.set(withSpring(snapPoints[next]!, OPEN_SPRING_CONFIG));
      scheduleOnRN(onIndexChange, next);
    },
  });
}
