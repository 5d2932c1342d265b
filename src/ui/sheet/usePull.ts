import { type RefObject, useEffect } from "react";
import { GestureStateManager, usePanGesture } from "react-native-gesture-handler";
import { useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { holdScroll, swallowClick } from "@/platform/drag";

/** A finger that has rested this long is let go without speed. */
const REST_MS = 100;

/** A drag's speed as it ends; the browser reports that of the last movement, however long ago. */
export function releaseSpeed(speed: number, movedAtMs: number): number {
  "worklet";
  return Date.now() - movedAtMs > REST_MS ? 0 : speed;
}

interface Touch {
  /** Movement since the touch began, in px. */
  dx: number;
  dy: number;
  /** Where the touch began, from the top of the panel. */
  startY: number;
}

/** All but the panel run on the display thread. */
interface Pull {
  panel: RefObject<unknown>;
  /** The panel is there. */
  isOpen?: boolean;
  /** Whether the moving finger pulls the panel or belongs to what lies inside for good. */
  decide: (touch: Touch) => "drag" | "leave" | "wait";
  /** How far the finger has come when it takes hold of the panel, and from then on. */
  onGrab: (translationY: number) => void;
  onMove: (translationY: number) => void;
  /** In px per second, downwards. */
  onRelease: (speedY: number) => void;
}

/** Lets a finger pull a panel up and down whose content may scroll. */
export function usePull({ panel, isOpen = true, decide, onGrab, onMove, onRelease }: Pull) {
  const start = useSharedValue({ x: 0, y: 0, inPanelY: 0 });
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
      const decision = decide({
        dx: touch.absoluteX - x,
        dy: touch.absoluteY - y,
        startY: inPanelY,
      });
      if (decision === "drag") GestureStateManager.activate(handlerTag);
      if (decision === "leave") GestureStateManager.fail(handlerTag);
    },
    onActivate: ({ translationY }) => {
      isDragging.set(true);
      onGrab(translationY);
    },
    onUpdate: ({ translationY }) => {
      movedAtMs.set(Date.now());
      onMove(translationY);
    },
    onDeactivate: ({ velocityY }) => {
      isDragging.set(false);
      scheduleOnRN(swallowClick);
      onRelease(releaseSpeed(velocityY, movedAtMs.get()));
    },
  });
}
