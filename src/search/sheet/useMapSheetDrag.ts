import { type RefObject, useEffect } from "react";
import { GestureStateManager, usePanGesture } from "react-native-gesture-handler";
import { type SharedValue, useSharedValue, withSpring } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { holdScroll, swallowClick } from "@/platform/drag";
import { SHEET_HANDLE_AREA, SHEET_HEADER_HEIGHT } from "@/search/layout";
import { releaseSpeed } from "@/ui/sheet/releaseSpeed";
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
  const start = useSharedValue({ x: 0, y: 0, inPanelY: 0 });
  const grabbedAt = useSharedValue(0);
  const isDragging = useSharedValue(false);
  const movedAtMs = useSharedValue(0);
  const scrolls = index === snapPoints.length - 1;

  useEffect(() => holdScroll(panel.current, () => isDragging.get()), [panel, isDragging]);

  return usePanGesture({
    manualActivation: true,
    onTouchesDown: ({ allTouches, numberOfTouches }) => {
      const touch = allTouches[0];
      if (!touch || numberOfTouches > 1) return;
      start.set({ x: touch.absoluteX, y: touch.absoluteY, inPanelY: touch.y });
    },
    onTouchesMove: ({ allTouches, handlerTag }) => {
      const touch = allTouches[0];
      if (!touch || isDragging.get()) return;
      const { x, y, inPanelY } = start.get();
      const decision = decideMapSheetDrag({
        dx: touch.absoluteX - x,
        dy: touch.absoluteY - y,
        isOnList: inPanelY > SHEET_HANDLE_AREA + SHEET_HEADER_HEIGHT,
        scrolls,
        scrollY: scrollY.get(),
      });
      if (decision === "drag") GestureStateManager.activate(handlerTag);
      if (decision === "leave") GestureStateManager.fail(handlerTag);
    },
    onActivate: ({ translationY }) => {
      isDragging.set(true);
      // The sheet stays where the finger takes hold of it, also while it is on its way.
      grabbedAt.set(height.get() + translationY);
    },
    onUpdate: ({ translationY }) => {
      movedAtMs.set(Date.now());
      height.set(draggedHeight(grabbedAt.get() - translationY, snapPoints));
    },
    onDeactivate: ({ velocityY }) => {
      isDragging.set(false);
      scheduleOnRN(swallowClick);
      const speed = releaseSpeed(velocityY, movedAtMs.get());
      const next = settledIndex(height.get(), speed, snapPoints);
      height.set(withSpring(snapPoints[next]!, OPEN_SPRING_CONFIG));
      scheduleOnRN(onIndexChange, next);
    },
  });
}
