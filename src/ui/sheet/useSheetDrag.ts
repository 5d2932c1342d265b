import type { RefObject } from "react";
import { type SharedValue, useSharedValue, withSpring } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { readPageShift } from "@/platform/keyboard";
import { decideSheetDrag, dismissesSheet } from "./sheetDrag";
import { usePull } from "./usePull";

/** Spring of the opening and of an aborted drag. */
export const OPEN_SPRING_CONFIG = { damping: 22, stiffness: 250, mass: 0.8 };

interface Sheet {
  panel: RefObject<unknown>;
  isOpen: boolean;
  /** How far the panel is pushed down, in px. */
  translateY: SharedValue<number>;
  scrollY: SharedValue<number>;
  gestureLocked: SharedValue<boolean>;
  isClosing: SharedValue<boolean>;
  close: () => void;
}

/** Drag gesture that closes a sheet. */
export function useSheetDrag(sheet: Sheet) {
  const { panel, isOpen, translateY, scrollY, gestureLocked, isClosing, close } = sheet;
  const dragOffset = useSharedValue(0);
  return usePull({
    panel,
    isOpen,
    decide: (touch) => {
      "worklet";
      const locked = gestureLocked.get() || isClosing.get();
      // While the page is moved up, a drag down first brings the sheet's top back.
      return decideSheetDrag({ ...touch, scrollY: scrollY.get() + readPageShift(), locked });
    },
    onGrab: (translationY) => {
      "worklet";
      // Start from the current offset: the panel may still be opening.
      dragOffset.set(translationY - Math.max(0, translateY.get()));
    },
    onMove: (translationY) => {
      "worklet";
      if (!isClosing.get()) translateY.set(Math.max(0, translationY - dragOffset.get()));
    },
    onRelease: (speedY, canceled) => {
      "worklet";
      if (isClosing.get()) return;
      if (!canceled && dismissesSheet(translateY.get(), speedY)) {
        isClosing.set(true);
        scheduleOnRN(close);
      } else {
        translateY.set(withSpring(0, OPEN_SPRING_CONFIG));
      }
    },
  });
}
