import { type RefObject, useEffect } from "react";
import { GestureStateManager, usePanGesture } from "react-native-gesture-handler";
import { type SharedValue, useSharedValue, withSpring } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { holdScroll, swallowClick } from "@/platform/drag";
import { releaseSpeed } from "./releaseSpeed";
import { decideSheetDrag, dismissesSheet } from "./sheetDrag";

/** The spring of a sheet's opening and of every return to its place. */
export const OPEN_SPRING_CONFIG = { damping: 22, stiffness: 250, mass: 0.8 };

interface Sheet {
  panel: RefObject<unknown>;
  isOpen: boolean;
  /** How far the panel is pushed down, in px. */
  translateY: SharedValue<number>;
  scrollY: SharedValue<number>;
  isLocked: SharedValue<boolean>;
  isClosing: SharedValue<boolean>;
  close: () => void;
}

/** Lets a finger pull the sheet down; everything up to the closing runs on the display thread. */
export function useSheetDrag(sheet: Sheet) {
  const { panel, isOpen, translateY, scrollY, isLocked, isClosing, close } = sheet;
  const start = useSharedValue({ x: 0, y: 0, inPanelY: 0 });
  const grabbedAt = useSharedValue(0);
  const isDragging = useSharedValue(false);
  const movedAtMs = useSharedValue(0);

  useEffect(() => {
    if (isOpen) return holdScroll(panel.current, () => isDragging.get());
  }, [isOpen, panel, isDragging]);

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
      const decision = decideSheetDrag({
        dx: touch.absoluteX - x,
        dy: touch.absoluteY - y,
        startY: inPanelY,
        scrollY: scrollY.get(),
        locked: isLocked.get() || isClosing.get(),
      });
      if (decision === "drag") GestureStateManager.activate(handlerTag);
      if (decision === "leave") GestureStateManager.fail(handlerTag);
    },
    onActivate: ({ translationY }) => {
      isDragging.set(true);
      // The panel stays where the finger takes hold of it, also while it is still rising.
      grabbedAt.set(translationY - Math.max(0, translateY.get()));
    },
    onUpdate: ({ translationY }) => {
      movedAtMs.set(Date.now());
      if (!isClosing.get()) translateY.set(Math.max(0, translationY - grabbedAt.get()));
    },
    onDeactivate: ({ velocityY }) => {
      isDragging.set(false);
      scheduleOnRN(swallowClick);
      if (isClosing.get()) return;
      if (dismissesSheet(translateY.get(), releaseSpeed(velocityY, movedAtMs.get()))) {
        isClosing.set(true);
        scheduleOnRN(close);
      } else {
        translateY.set(withSpring(0, OPEN_SPRING_CONFIG));
      }
    },
  });
}
